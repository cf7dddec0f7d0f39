export interface PictureOptions {
  encodingType: 'JPEG' | 'PNG'
  /** The quality of the encoded picture, from 0 to 100. It has no effect on a PNG, which is lossless. */
  quality: number
}

const picture: PictureOptions = { encodingType: 'PNG', quality: 75 }

export const APP_CAMERA_CONSTANTS = {
  /**
   * How pictures from the camera and the gallery are encoded. Videos are not encoded, and neither are files
   * that the user chooses from a list of pictures and videos.
   */
  mobile: { camera: { picture }, gallery: { picture } },
}
