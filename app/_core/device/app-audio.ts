import { useLifetime } from '../kernel/lifetime'
import { userService } from '../session/session-lifetime'

/** All phones play it, but not all of them record it. */
const common = 'audio/mp4;codecs=mp4a.40.2'

/** Enough for a voice: an hour takes 20 MB. */
const audioBitsPerSecond = 48_000

/** Records and plays one voice message at a time. */
export const AppAudio = userService('AppAudio', () => {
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
     * Ends once the microphone is on; rejects when there is none, the user forbids it or has left
     * meanwhile. A new recording takes the place of the last one. The file gets the name and an
     * extension.
     */
    async startRecord(name = 'audio-message') {
      const recording = recordings.renew()
      stop()
      file = undefined
      const microphone = await navigator.mediaDevices.getUserMedia({ audio: true })
      const release = () => microphone.getTracks().forEach((track) => track.stop())
      if (recording.isOver) release()
      recording.signal.throwIfAborted()

      // Also where no recorder can be made. One that runs has been stopped by then.
      recording.onEnd(() => queueMicrotask(release))

      const mimeType = MediaRecorder.isTypeSupported(common) ? common : undefined
      const recorder = new MediaRecorder(microphone, { mimeType, audioBitsPerSecond })
      file = new Promise((resolve) => {
        // Once, when it stops: by our wish, or because a call takes the microphone away.
        recorder.addEventListener('dataavailable', ({ data }) => resolve(asFile(data, name)))
      })
      recorder.addEventListener('stop', release)
      recorder.start()
      recording.onEnd(() => recorder.state !== 'inactive' && recorder.stop())
    },

    /** Gives what was recorded; nothing when the microphone never was on. */
    async stopRecord() {
      recordings.renew()
      return file
    },

    /** Lets the user hear the last recording. */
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
