import type { Feature } from '@/_core/feature'
import { courseEvaluatorsStates } from './course-evaluators.states'

/** Who evaluates the exams of a course. An app has these screens once it lists this among its features. */
export const courseEvaluators: Feature = { states: courseEvaluatorsStates }
