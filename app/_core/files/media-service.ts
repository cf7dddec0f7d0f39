import { APP } from '../config/app'
import { AppAudio } from '../device/app-audio'
import { service } from '../kernel/service'
import { AppCamera } from './app-camera'
import { Files } from './files'

interface Capture {
  model: File
  /** The name under which the file is stored. By default the file's own name. */
  name?: string | null
  type?: string | null
  /**
   * The extension under which the file is stored. By default the file's own extension. If `type` is "image",
   * it is always ".jpg".
   */
  extension?: string
}

/** Combines the camera, the microphone and the upload of their files. */
export const MediaService = service('MediaService', () => ({
  getPictureCamera: () => AppCamera().getPictureCamera(),
  getPictureGallery: () => AppCamera().getPictureGallery(),
  getVideoCamera: () => AppCamera().getVideoCamera(),
  getVideoGallery: () => AppCamera().getVideoGallery(),

  startAudioCapture: (name?: string) => AppAudio().startRecord(Files().generateFileName(name)),

  /** Ends the recording from the microphone, plays it to the user and returns it. */
  async stopAudioCapture() {
    const recording = await AppAudio().stopRecord()
    // Ignore errors of the player, because the recording is valid even if the phone cannot play it.
    AppAudio()
      .play()
      .catch(() => undefined)
    return recording
  },

  upload({ model, name, type, extension }: Capture, onUpdate?: (percent: number) => void) {
    const file = Files().buildFileObject(model)
    file.extension = type === 'image' ? '.jpg' : (extension ?? file.extension)
    file.name = name || file.name
    return Files().upload({ ...file, filesPath: APP.filesPath }, onUpdate)
  },
}))
