import { computed, ref } from 'vue'
import { CHAT_CONSTANTS } from '@/_core/chat/chat-constants'
import { AppAudio } from '@/_core/device/app-audio'
import { keepAwake } from '@/_core/device/keep-awake'
import { createLifetime, type Lifetime, useLifetime } from '@/_core/kernel/lifetime'
import { clockTime } from './clock-time'

/** The maximum length of a recording, in seconds. */
const maxSeconds = 3600

/** Records voice messages. A recording that is still running when the room closes is discarded. */
export function useVoiceRecording(send: (file: File) => void) {
  const widget = useLifetime()
  const isRecording = ref(false)
  const seconds = ref(0)
  /** The current recording, from the tap on. Ending it stops the timer and releases the microphone. */
  let recording: Lifetime | undefined
  let recordedFile: Promise<File | undefined> | undefined

  async function startAudioCapture() {
    if (recording && !recording.isOver) return
    const current = (recording = createLifetime(widget))
    const audio = AppAudio()
    current.onEnd(() => (recordedFile = audio.stopRecord()))
    await audio.startRecord(CHAT_CONSTANTS.messages.audio.filename).catch(current.end)
    if (current.isOver) return

    seconds.value = 0
    isRecording.value = true
    keepAwake(true)
    const timer = setInterval(() => ++seconds.value >= maxSeconds && stopAudioCapture(), 1000)
    current.onEnd(() => {
      clearInterval(timer)
      keepAwake(false)
      isRecording.value = false
    })
  }

  async function stopAudioCapture(dismiss?: boolean) {
    if (!isRecording.value) return
    recording?.end()
    const file = await recordedFile
    if (file && !dismiss) send(file)
  }

  return {
    isRecording,
    recordDuration: computed(() => clockTime(seconds.value)),
    startAudioCapture,
    stopAudioCapture,
  }
}
