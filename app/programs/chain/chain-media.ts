import { AppCamera } from '@/_core/files/app-camera'
import { MediaService } from '@/_core/files/media-service'
import { service } from '@/_core/kernel/service'
import type { ShownChain } from './use-shown-chain'

export const ChainMedia = service('ChainMedia', () => ({
  ...AppCamera(),

  startAudioCapture: (chain: ShownChain) =>
    MediaService().startAudioCapture(chain.variable?.name ?? undefined),
  stopAudioCapture: () => MediaService().stopAudioCapture(),

  upload({ answer, validation, variable }: ShownChain, onUpdate: (percent: number) => void) {
    const capture = { model: answer as File, name: variable?.name, type: validation?.type }
    return MediaService().upload(capture, onUpdate)
  },
}))
