export interface PictureOptions {
  encodingType: 'JPEG' | 'PNG'
  /** From 0 to 100. Has no effect on a PNG, which is lossless. */
  quality: number
}

const picture: PictureOptions = { encodingType: 'PNG', quality: 75 }

export const APP_CAMERA_CONSTANTS = {
  /** Only pictures are encoded. Videos, and files chosen from all media, stay as they are. */
  mobile: { camera: { picture }, gallery: { picture } },
}
