import type { Feature } from '@/_core/feature'
import { courseStates } from './course.states'

export const course: Feature = { states: courseStates }
