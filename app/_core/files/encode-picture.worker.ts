interface Task {
  file: File
  type: string
  quality: number
}

async function encode({ file, ...format }: Task) {
  const picture = await createImageBitmap(file)
  const canvas = new OffscreenCanvas(picture.width, picture.height)
  canvas.getContext('2d')!.drawImage(picture, 0, 0)
  picture.close()
  return canvas.convertToBlob(format)
}

addEventListener('message', async ({ data }: MessageEvent<Task>) =>
  // Return undefined if the picture cannot be encoded, for example because it is too large for a canvas.
  postMessage(await encode(data).catch(() => undefined)),
)
