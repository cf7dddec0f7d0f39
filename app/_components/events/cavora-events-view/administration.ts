import { ref } from 'vue'
import type { FilepickerFile } from '@/_components/media/filepicker/filepicker'
import { HubsEventsInviteUrl } from '@/_core/data/cavora-v2'
import type { HubEvent } from '@/_core/data/records/article'
import * as Social from '@/_core/data/webinars'
import { optionalResponse } from '@/_core/http/optional-response'
import { useLifetime } from '@/_core/kernel/lifetime'
import { scope } from '@/_core/kernel/scope'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { cavoraShortenerUrl } from '../cavora-shortener-url/cavora-shortener-url'
import { attempt } from '../webinar/attempt'
import { createWebinar } from '../webinar/create-webinar'
import { joinMeeting, type WebinarAction, runWebinarAction } from '../webinar/webinar-actions'
import { readWithPoster, savePoster } from '../webinar/poster'
import type { EventWebinar } from './event-webinar'

const notUpdated = 'WEBINARS_UPDATE.FEEDBACK.ERROR'

/** The actions of an administrator for an event and its webinar. */
export function useAdministration(event: HubEvent, { webinarRecord, loadWebinar }: EventWebinar) {
  const life = useLifetime()
  const posters = useLifetime()
  const isProcessing = ref(false)

  async function whileProcessing<T>(work: Promise<T>) {
    isProcessing.value = true
    return work.finally(() => (isProcessing.value = false))
  }

  async function runAction(action: WebinarAction, error?: string) {
    const updates = await whileProcessing(runWebinarAction(action, webinarRecord.value!, error))
    if (!updates) return
    Object.assign(webinarRecord.value!, ...updates)
    FeedbackNotifications().success('WEBINARS_UPDATE.FEEDBACK.SUCCESS')
  }

  const eventKeys = () => ({ hubsSlug: scope.hub!.slug, hubsEventsSlug: event.slug })

  const checkShortenUrl = (slug: string) =>
    HubsEventsInviteUrl.probe({ ...eventKeys(), hubsEventsInviteUrlId: slug })

  async function createShortenUrl(slug: string) {
    const isSaved = await attempt(HubsEventsInviteUrl.create({ ...eventKeys(), slug }).save(), {
      success: 'EVENT_SHORTEN_URL.FEEDBACK.SUCCESS',
      error: 'EVENT_SHORTEN_URL.FEEDBACK.ERROR',
    })
    if (isSaved) event.shorternUrl = slug
  }

  return {
    isProcessing,
    setupWebinar: () => runAction(Social.SocialWebinarsSetup, notUpdated),
    startWebinar: () => runAction(Social.SocialWebinarsStart, notUpdated),
    stopWebinar: () => runAction(Social.SocialWebinarsStop),
    createChatroom: () => runAction(Social.SocialWebinarsRooms, notUpdated),
    joinMeeting: () => joinMeeting(webinarRecord.value!),

    /**
     * Creates the webinar of the event and shows it. If the event already has a webinar that failed to load,
     * loads that one again.
     */
    async createWebinar() {
      const token = await whileProcessing(createWebinar(event, life))
      if (life.isOver) return
      if (token) await loadWebinar()
      else FeedbackNotifications().warning('FAIL_TO_CREATE_WEBINAR')
    },

    async updatePoster(files: Pick<FilepickerFile, 'id'>[]) {
      const id = files.at(-1)?.id
      if (!id || !(await savePoster(webinarRecord.value!, id))) return
      const change = posters.renew()
      // Reload the webinar, which may have the new poster already. Wait only a few seconds for the response.
      await optionalResponse(loadWebinar())
      if (webinarRecord.value!.posterFileId === id) return
      const webinar = await readWithPoster(webinarRecord.value!, id, change)
      if (webinar && !change.isOver) webinarRecord.value = webinar
    },

    async changeShortenUrl() {
      const slug = await cavoraShortenerUrl({
        defaultShortenUrl: event.shorternUrl,
        checkAvailability: checkShortenUrl,
      })
      if (slug) await createShortenUrl(slug)
    },
  }
}
