import type { Feature } from '@/_core/feature'
import { courseEvaluatorsStates } from './course-evaluators.states'

/** The evaluators of the exams of a course. Only apps that list this feature have these screens. */
export const courseEvaluators: Feature = { states: courseEvaluatorsStates }
