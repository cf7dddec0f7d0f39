import { computed, ref, watch } from 'vue'
import { AppAudio } from '@/_core/device/app-audio'
import { Files } from '@/_core/files/files'
import { translate } from '@/_core/i18n/translate'
import { listen } from '@/_core/kernel/events'
import { useLifetime } from '@/_core/kernel/lifetime'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { Popup } from '@/_core/ui/popup'
import { UI } from '@/_core/ui/ui'
import { ChainMedia } from './chain-media'
import { useAnswer } from './use-answer'
import type { ShownChain } from './use-shown-chain'

/** Takes a picture, a video, a voice or any file, and logs the id that it is stored under. */
export function ChainMediaController(chain: ShownChain) {
  const type = chain.validation?.type ?? 'file'
  const media = ChainMedia()
  const lifetime = useLifetime()
  const attempts = useLifetime()
  // The id of a file that was logged before is not shown.
  const answer = useAnswer(chain, (given) => (given instanceof File ? given : undefined))
  const preview = ref<string>()
  const isRecording = ref(false)

  const error = computed(() =>
    answer.value
      ? undefined
      : translate(`COMPONENT.CHAIN_MEDIA.VALIDATION.REQUIRED.${type.toUpperCase()}`),
  )
  const filename = computed(() => {
    if (!answer.value || type !== 'file') return answer.value?.name
    const { name, extension } = Files().buildFileObject(answer.value)
    return name + extension
  })

  /** A large picture is ready late: it must not take the place of one that was chosen after it. */
  async function take(source: () => Promise<File | undefined>) {
    const attempt = attempts.renew()
    answer.value = undefined
    const file = await source()
    if (!attempt.isOver) answer.value = file
  }

  /** What is said before the microphone is on would be lost: until then nothing shows as recording. */
  async function record() {
    const attempt = attempts.renew()
    answer.value = undefined
    const isOn = await media.startAudioCapture(chain).then(
      () => true,
      () => false,
    )
    if (attempt.isOver) return
    isRecording.value = isOn
    if (!isOn) FeedbackNotifications().error('COMPONENT.CHAIN_MEDIA.NO_MICROPHONE')
  }

  function stop() {
    isRecording.value = false
    return take(media.stopAudioCapture)
  }

  const send = UI().loading(async (save: (value: unknown) => Promise<void>) => {
    const files = await media
      .upload(chain, (percent) => console.debug(`ChainMedia: ${percent}% uploaded`))
      .catch(() => undefined)
    if (lifetime.isOver) return
    if (files) await save(files[0]!.id)
    else void Popup().alertError({ response: translate(failureText()) })
  })

  watch(
    answer,
    (file, _, onCleanup) => {
      const address = file && URL.createObjectURL(file)
      preview.value = address
      onCleanup(() => address && URL.revokeObjectURL(address))
    },
    { immediate: true },
  )

  listen('resume-pending-result', (file) => {
    answer.value = file
    UI().loadingHide()
  })

  lifetime.onEnd(() => {
    if (type !== 'audio') return
    void AppAudio().stopRecord()
    AppAudio().stop()
  })

  return {
    type,
    preview,
    filename,
    isRecording,
    error,
    record,
    stop,
    send,
    fromFiles: () => take(Files().openAny),
    fromGallery: () => take(type === 'image' ? media.getPictureGallery : media.getVideoGallery),
    fromCamera: () => take(type === 'image' ? media.getPictureCamera : media.getVideoCamera),
  }
}
