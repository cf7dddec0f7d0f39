import type { Feature } from '@/_core/feature'
import { coursesStates } from './courses.states'

/** The hub's courses on a screen of their own. An app has it once it lists this among its features. */
export const courses: Feature = { states: coursesStates }
