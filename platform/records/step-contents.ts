import { cleanHands } from './lessons/clean-hands.ts'
import { dementia } from './lessons/dementia.ts'
import { firstAid } from './lessons/first-aid.ts'
import { lastPhase } from './lessons/last-phase.ts'
import { medication } from './lessons/medication.ts'

/** The HTML of the lessons, by the id of their course step. */
export const stepContents: Record<number, string> = {
  ...firstAid,
  ...dementia,
  ...medication,
  ...lastPhase,
  ...cleanHands,
}
