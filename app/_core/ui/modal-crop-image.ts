import { service } from '../kernel/service'
import { AppModal } from './app-modal'

export interface CropOptions {
  url: string
  /** The size of the cropped picture, in pixels. */
  width: number
  height: number
}

/** Lets the user choose a part of a picture. */
export const ModalCropImage = service('ModalCropImage', () => {
  const { open } = AppModal().fromTemplateUrl<CropOptions, HTMLCanvasElement>(
    () => import('./modal-crop-image.vue'),
  )
  return { open }
})
