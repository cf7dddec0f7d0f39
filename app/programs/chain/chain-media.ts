import { APP } from '@/_core/config/app'
import { AppAudio } from '@/_core/device/app-audio'
import { AppCamera } from '@/_core/files/app-camera'
import { Files } from '@/_core/files/files'
import { service } from '@/_core/kernel/service'
import type { ShownChain } from './use-shown-chain'

export const ChainMedia = service('ChainMedia', () => ({
  ...AppCamera(),

  startAudioCapture: (chain: ShownChain) =>
    AppAudio().startRecord(Files().generateFileName(chain.variable?.name ?? undefined)),

  /** Plays the recording back once. */
  async stopAudioCapture() {
    const file = await AppAudio().stopRecord()
    AppAudio()
      .play()
      .catch(() => undefined)
    return file
  },

  upload({ answer, validation, variable }: ShownChain, onUpdate: (percent: number) => void) {
    const file = Files().buildFileObject(answer as File)
    const extension = validation?.type === 'image' ? '.jpg' : file.extension
    const name = variable?.name || file.name
    return Files().upload({ ...file, extension, name, filesPath: APP.filesPath }, onUpdate)
  },
}))
