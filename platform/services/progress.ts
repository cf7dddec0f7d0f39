import type { Progress, StepRecord } from '../records/course-steps.ts'
import type { Context } from '../rules/service.ts'
import { courseOf } from './course.ts'
import { memberOf } from './member.ts'

/** Returns the current user's progress in the course. Changes to the returned record are stored. */
export function progressOf(c: Context): Progress {
  const { slug: courseSlug } = courseOf(c)
  const personId = c.get('person')?.id ?? 0
  const { progress } = c.env.records
  const known = progress.find((one) => one.personId === personId && one.courseSlug === courseSlug)
  if (known) return known
  const begun: Progress = { personId, courseSlug, read: [], unlocked: [] }
  progress.push(begun)
  return begun
}

export const isAnswered = (c: Context, stepId: number) =>
  c.env.records.surveyReplies.some(
    (reply) => reply.stepId === stepId && reply.personId === c.get('person')?.id,
  )

export const isOpen = (c: Context, { id, startsLocked }: StepRecord) =>
  !startsLocked || memberOf(c).rights.administrator || progressOf(c).unlocked.includes(id)

/** Returns a course step as it appears in the list of steps, with the current user's progress. */
export function listedStep(c: Context, step: StepRecord) {
  const { read, last } = progressOf(c)
  const isLast = step.id === last
  return {
    ...step,
    hasRead: read.includes(step.id),
    unlocked: isOpen(c, step),
    ...(step.type === 'SURVEY' && { answered: isAnswered(c, step.id) }),
    ...(isLast && { lastTaken: true, lastTakenStep: true }),
  }
}
