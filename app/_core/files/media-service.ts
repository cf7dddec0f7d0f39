import { APP } from '../config/app'
import { AppAudio } from '../device/app-audio'
import { service } from '../kernel/service'
import { AppCamera } from './app-camera'
import { Files } from './files'

interface Capture {
  model: File
  /** Under which it is stored, in place of its own. */
  name?: string | null
  type?: string | null
  /** Of all but an "image". */
  extension?: string
}

/** The camera, the microphone and the upload of what they give, under one name. */
export const MediaService = service('MediaService', () => ({
  getPictureCamera: () => AppCamera().getPictureCamera(),
  getPictureGallery: () => AppCamera().getPictureGallery(),
  getVideoCamera: () => AppCamera().getVideoCamera(),
  getVideoGallery: () => AppCamera().getVideoGallery(),

  startAudioCapture: (name?: string) => AppAudio().startRecord(Files().generateFileName(name)),

  /** Gives the recording, and lets the user hear it. */
  async stopAudioCapture() {
    const recording = await AppAudio().stopRecord()
    // A phone that does not play it has still recorded it.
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
