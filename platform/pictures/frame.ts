export interface Size {
  width?: number
  height?: number
}

/** The width of the canvas for a drawing, and the square in its middle that is visible in every format. */
const canvas = 1600
const focus = { top: 700, side: 900 }

/**
 * Crops a drawing to the requested size. Wide pictures show more at the sides, and tall ones more above and
 * below. So a drawing must fill the canvas from 0 to 1600 horizontally and from -400 to 2400 vertically.
 */
export function frame({ width, height }: Size, scene: string, ownRatio: number) {
  const ratio = width && height ? width / height : ownRatio
  const seenWidth = Math.min(canvas, focus.side * Math.max(1, ratio))
  const seenHeight = seenWidth / ratio
  const top = focus.top - (seenHeight - focus.side) * 0.6
  const shownWidth = width ?? (height ?? 720) * ratio
  const box = [(canvas - seenWidth) / 2, top, seenWidth, seenHeight]
  return svg(shownWidth, shownWidth / ratio, box, scene)
}

export const svg = (width: number, height: number, box: number[], content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${Math.round(width)}" height="${Math.round(height)}" ` +
  `viewBox="${box.map(Math.round).join(' ')}">${content}</svg>`
