import { computed, ref, watch } from 'vue'
import { AppAudio } from '@/_core/device/app-audio'
import { Files } from '@/_core/files/files'
import { reportUnexpected } from '@/_core/http/report-unexpected'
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

/**
 * Lets the user answer a question with a picture, video, audio recording or file. Uploads it and stores its
 * file id as the answer.
 */
export function ChainMediaController(chain: ShownChain) {
  const type = chain.validation?.type ?? 'file'
  const media = ChainMedia()
  const lifetime = useLifetime()
  const attempts = useLifetime()
  // Show only a file that was chosen now. For a file from an earlier answer, the app knows nothing but its
  // id.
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

  /**
   * Takes a chosen file as the answer. Ignores it if the user has chosen another file meanwhile, because a
   * large picture may take some time to load.
   */
  async function chooseFile(source: () => Promise<File | undefined>) {
    const attempt = attempts.renew()
    answer.value = undefined
    const file = await source()
    if (!attempt.isOver) answer.value = file
  }

  /**
   * Starts an audio recording. Shows that it is running only once the microphone is on, because anything said
   * before that would be lost.
   */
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
    return chooseFile(media.stopAudioCapture)
  }

  const send = UI().loading(async (save: (value: unknown) => Promise<void>) => {
    const files = await media
      .upload(chain, (percent) => console.debug(`ChainMedia: ${percent}% uploaded`))
      .catch(reportUnexpected)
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
    fromFiles: () => chooseFile(Files().openAny),
    fromGallery: () =>
      chooseFile(type === 'image' ? media.getPictureGallery : media.getVideoGallery),
    fromCamera: () => chooseFile(type === 'image' ? media.getPictureCamera : media.getVideoCamera),
  }
}
