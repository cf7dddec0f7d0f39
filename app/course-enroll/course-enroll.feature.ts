/*
 * Wraps the enrolment states in a feature object for an app.
 */
import type { Feature } from '@/_core/feature'
import { courseEnrollStates } from './course-enroll.states'

export const courseEnroll: Feature = { states: courseEnrollStates }
