import type { PictureOptions } from './app-camera-constants'

const formats = {
  JPEG: { mimeType: 'image/jpeg', extension: '.jpg' },
  PNG: { mimeType: 'image/png', extension: '.png' },
}

interface Format {
  mimeType: string
  extension: string
  /** The quality of the encoded picture, from 0 to 1. */
  quality: number
}

const targetFormats = new WeakMap<File, Format>()

/** Marks a photo to be encoded at its upload. That takes seconds, so the original is shown until then. */
export function markForEncoding(file: File, { encodingType, quality }: PictureOptions) {
  const format = formats[encodingType]
  if (file.type !== format.mimeType) targetFormats.set(file, { ...format, quality: quality / 100 })
  return file
}

/** Returns the format that a picture will have after its upload, if it is to be encoded. */
export const targetFormat = (file: File) => targetFormats.get(file)

/** Returns the encoded picture, or the original if it needs no encoding or the phone cannot encode it. */
export async function encodeIfMarked(file: File, signal: AbortSignal) {
  const format = targetFormats.get(file)
  const bytes = format && (await encodeInWorker(file, format, signal).catch(() => undefined))
  signal.throwIfAborted()
  if (!bytes) return file
  const name = file.name.replace(/\.\w+$/, '') + format.extension
  return new File([bytes], name, { type: format.mimeType })
}

/** Encodes a picture in a worker, so that the app does not freeze. */
async function encodeInWorker(file: File, { mimeType, quality }: Format, signal: AbortSignal) {
  const worker = new Worker(new URL('./encode-picture.worker.ts', import.meta.url))
  const answer = new Promise<Blob | undefined>((resolve, reject) => {
    worker.onmessage = ({ data }) => resolve(data)
    worker.onerror = reject
    signal.addEventListener('abort', reject)
  })
  worker.postMessage({ file, type: mimeType, quality })
  return answer.finally(() => worker.terminate())
}
