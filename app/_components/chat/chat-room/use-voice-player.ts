import { computed, reactive, ref } from 'vue'
import type { FileRecord } from '@/_core/data/records/file-record'
import { recordAddress } from '@/_core/http/file-address'
import { useLifetime } from '@/_core/kernel/lifetime'
import { failureText } from '@/_core/ui/failure-text'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

const updateEvents = ['play', 'pause', 'timeupdate', 'durationchange', 'progress', 'canplaythrough']

/** Plays a voice message. The file is loaded on the first tap, so that its URL has the current token. */
export function useVoicePlayer(file: () => FileRecord) {
  const isPlaying = ref(false)
  const time = ref(0)
  const duration = ref(0)
  const loaded = ref(0)
  const loads = useLifetime()
  let audio: HTMLAudioElement | undefined

  function updateState({
    paused,
    currentTime,
    buffered,
    duration: knownDuration,
  }: HTMLAudioElement) {
    isPlaying.value = !paused
    time.value = currentTime
    loaded.value = buffered.length > 0 ? buffered.end(buffered.length - 1) : 0
    // Some recordings don't contain their duration. In that case, use the duration of the loaded part.
    duration.value = Number.isFinite(knownDuration) ? knownDuration : loaded.value
  }

  function load() {
    const { signal, onEnd } = loads.renew()
    const element = new Audio()
    const source = element.appendChild(document.createElement('source'))
    // Tell the browser the MIME type only if it knows the type. It refuses a file of an unknown type, but can
    // often play the same file without one.
    const type = file().mimeType ?? ''
    if (element.canPlayType(type)) source.type = type
    source.src = recordAddress(file())

    for (const event of updateEvents)
      element.addEventListener(event, () => updateState(element), { signal })
    element.addEventListener('error', fail, { signal, capture: true })
    onEnd(() => element.pause())
    return element
  }

  /** Shows an error and discards the audio, so that the next tap loads it again. */
  function fail() {
    loads.renew()
    audio = undefined
    isPlaying.value = false
    FeedbackNotifications().error(failureText())
  }

  const pause = () => audio?.pause()

  return reactive({
    isPlaying,
    duration,
    currentTime: computed({
      get: () => time.value,
      set(seconds) {
        if (audio) audio.currentTime = time.value = seconds
      },
    }),
    loadPercent: computed(() => (duration.value ? (100 * loaded.value) / duration.value : 0)),
    pause,
    playPause() {
      if (isPlaying.value) return pause()
      audio ??= load()
      // `play` rejects after a pause, too. Failures are handled by the listener for `error`.
      audio.play().catch(() => undefined)
    },
  })
}
