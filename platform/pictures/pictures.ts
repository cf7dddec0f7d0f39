export interface Size {
  width?: number
  height?: number
}

export const drawPicture = (_id: number, { width = 1280, height = 720 }: Size) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"></svg>`

export const drawPortrait = (_id: number, { width = 96, height = 96 }: Size) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"></svg>`
