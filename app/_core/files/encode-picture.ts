import type { PictureOptions } from './app-camera-constants'
import { withoutExtension } from './file-name'
import { extensionOf } from './file-object'

const formats = {
  JPEG: { type: 'image/jpeg', extension: '.jpg' },
  PNG: { type: 'image/png', extension: '.png' },
}

/** The picture in another format. One that has it already stays, and one that the phone cannot draw. */
export async function encodePicture(file: File, { encodingType, quality }: PictureOptions) {
  if (!encodingType) return file
  const { type, extension } = formats[encodingType]
  if (file.type === type) return file
  try {
    const picture = await createImageBitmap(file)
    const canvas = new OffscreenCanvas(picture.width, picture.height)
    canvas.getContext('2d')!.drawImage(picture, 0, 0)
    picture.close()
    const bytes = await canvas.convertToBlob({ type, quality: quality / 100 })
    const name = withoutExtension(file.name, extensionOf(file.name))
    return new File([bytes], name + extension, { type })
  } catch {
    return file
  }
}
