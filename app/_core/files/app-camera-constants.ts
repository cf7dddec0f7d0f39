export interface PictureOptions {
  encodingType: 'JPEG' | 'PNG'
  /** From 0 to 100; a PNG loses nothing at any. */
  quality: number
}

const picture: PictureOptions = { encodingType: 'PNG', quality: 75 }

export const APP_CAMERA_CONSTANTS = {
  /** Videos stay as the phone has made them, and so does what is chosen among all media. */
  mobile: { camera: { picture }, gallery: { picture } },
}
