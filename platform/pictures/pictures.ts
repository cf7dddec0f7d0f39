/*
 * Turns a file id into an SVG string by trying the sources in order: emblems, then the drawn
 * scenes in their wide and tall variants, and at last a generated landscape, so that ids without a
 * drawing still get a picture.
 */
import { pictures, tall } from '../records/pictures.ts'
import { academy } from './academy.ts'
import { cleanHands } from './clean-hands.ts'
import { dementia } from './dementia.ts'
import { firstAid } from './first-aid.ts'
import { frame, type Size, svg } from './frame.ts'
import { landscape } from './landscape.ts'
import { lastPhase } from './last-phase.ts'
import { icon, logo } from './logo.ts'
import { medication } from './medication.ts'
import { programIcons } from './program-icons.ts'

const emblems: Record<number, string> = {
  [pictures.logo]: logo,
  [pictures.icon]: icon,
  ...programIcons,
}

const scenes = new Map([
  [pictures.academy, academy],
  [pictures.firstAid, firstAid],
  [pictures.dementia, dementia],
  [pictures.medication, medication],
  [pictures.lastPhase, lastPhase],
  [pictures.cleanHands, cleanHands],
])

export function drawPicture(id: number, size: Size) {
  const emblem = emblems[id]
  if (emblem) return square(size, emblem)
  for (const [picture, scene] of scenes) {
    if (id === picture) return frame(size, scene, 16 / 9)
    // One drawing serves two ids. They differ only in the ratio that applies when the request does
    // not give both width and height.
    if (id === tall(picture)) return frame(size, scene, 9 / 19)
  }
  return frame(size, landscape(id), 16 / 9)
}

function square({ width, height }: Size, emblem: string) {
  // A single given length makes a square, and 400 applies if both are missing.
  const side = height ?? width ?? 400
  return svg(width ?? side, side, [0, 0, 100, 100], emblem)
}
