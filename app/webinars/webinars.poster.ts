import { ref, type Ref } from 'vue'
import { readWithPoster, savePoster } from '@/_components/events/webinar/poster'
import type { Webinar } from '@/_core/data/records/webinar'
import { AppCamera } from '@/_core/files/app-camera'
import { Files } from '@/_core/files/files'
import { folderPath } from '@/_core/files/folder-path'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { useLifetime } from '@/_core/kernel/lifetime'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** Replaces the poster with a picture from the phone's gallery. */
export function usePosterChange(webinar: Ref<Webinar>) {
  const lifetime = useLifetime()
  const chaningPoster = ref(false)

  async function replacePoster(picture: File) {
    const filesPath = folderPath('Webinars', webinar.value.topic ?? '', 'Attachments')
    const files = await Files()
      .upload({ ...Files().buildFileObject(picture), privacy: 'PUBLIC', filesPath })
      .catch(reportUnexpected)
    const [stored, ...others] = files ?? []
    if (!stored || others.length > 0) return FeedbackNotifications().error(failureText())

    if (!(await savePoster(webinar.value, stored.id))) return
    webinar.value = (await readWithPoster(webinar.value, stored.id, lifetime)) ?? webinar.value
  }

  async function changePoster() {
    const picture = await AppCamera().getPictureGallery()
    if (!picture) return
    chaningPoster.value = true
    await replacePoster(picture).finally(() => (chaningPoster.value = false))
  }

  return { chaningPoster, changePoster }
}
