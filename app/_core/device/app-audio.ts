import { useLifetime } from '../kernel/lifetime'
import { sessionService } from '../session/session-lifetime'

/** The preferred audio format for recordings. All phones can play it, but not all of them can record it. */
const preferredType = 'audio/mp4;codecs=mp4a.40.2'

/** The bit rate of recordings. It is enough for a voice, and an hour takes 20 MB. */
const audioBitsPerSecond = 48_000

/** Records and plays one voice message at a time. */
export const AppAudio = sessionService('AppAudio', () => {
  const recordings = useLifetime()
  const player = new Audio()
  let file: Promise<File> | undefined

  function stop() {
    player.pause()
    URL.revokeObjectURL(player.src)
  }
  recordings.onEnd(stop)

  return {
    /**
     * Starts a recording, which replaces the last one. Resolves once the microphone is on. Rejects if there
     * is no microphone, the user denies access, or the recording is stopped meanwhile. An extension is added
     * to the name of the file.
     */
    async startRecord(name = 'audio-message') {
      const recording = recordings.renew()
      stop()
      file = undefined
      const microphone = await navigator.mediaDevices.getUserMedia({ audio: true })
      const release = () => microphone.getTracks().forEach((track) => track.stop())
      if (recording.isOver) release()
      recording.signal.throwIfAborted()

      // Release the microphone even if no recorder can be created. A running recorder is stopped before that.
      recording.onEnd(() => queueMicrotask(release))

      const mimeType = MediaRecorder.isTypeSupported(preferredType) ? preferredType : undefined
      const recorder = new MediaRecorder(microphone, { mimeType, audioBitsPerSecond })
      file = new Promise((resolve) => {
        // The recorder fires `dataavailable` once, when the recording stops: on request, or because a phone
        // call takes the microphone.
        recorder.addEventListener('dataavailable', ({ data }) => resolve(asFile(data, name)))
      })
      recorder.addEventListener('stop', release)
      recorder.start()
      recording.onEnd(() => recorder.state !== 'inactive' && recorder.stop())
    },

    /** Stops the recording and returns it. Returns undefined if the microphone never was on. */
    async stopRecord() {
      recordings.renew()
      return file
    },

    /** Plays the last recording. */
    async play() {
      const recorded = await file
      if (!recorded) return
      stop()
      player.src = URL.createObjectURL(recorded)
      await player.play()
    },

    stop,
  }
})

function asFile(data: Blob, name: string) {
  const [type = ''] = data.type.split(';')
  return new File([data], name + (type === 'audio/mp4' ? '.m4a' : '.weba'), { type })
}
