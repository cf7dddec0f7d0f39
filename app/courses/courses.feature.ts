import type { Feature } from '@/_core/feature'
import { coursesStates } from './courses.states'

/** A screen with the hub's courses. Only apps that list this feature have it. */
export const courses: Feature = { states: coursesStates }
