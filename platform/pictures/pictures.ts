import { pictures } from '../records/pictures.ts'
import { academy } from './academy.ts'
import { dementia } from './dementia.ts'
import { firstAid } from './first-aid.ts'
import { frame, type Size, svg } from './frame.ts'
import { landscape } from './landscape.ts'
import { lastPhase } from './last-phase.ts'
import { icon, logo } from './logo.ts'
import { medication } from './medication.ts'

const emblems: Record<number, string> = { [pictures.logo]: logo, [pictures.icon]: icon }

const scenes: Record<number, string> = {
  [pictures.academy]: academy,
  [pictures.firstAid]: firstAid,
  [pictures.dementia]: dementia,
  [pictures.medication]: medication,
  [pictures.lastPhase]: lastPhase,
}

export function drawPicture(id: number, size: Size) {
  const emblem = emblems[id]
  if (!emblem) return frame(size, scenes[id] ?? landscape(id))
  const side = size.height ?? size.width ?? 400
  return svg(size.width ?? side, side, [0, 0, 100, 100], emblem)
}
