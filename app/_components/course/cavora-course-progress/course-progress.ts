import { arrayFromObject } from '@/_core/data/collection-manipulation'
import type { CourseStep } from '@/_core/data/records/course-step'

/** Returns the progress in a course and the step to continue at, or undefined if there are no steps. */
export function progressIn(tree: CourseStep[]) {
  const steps = arrayFromObject(tree)
  const next = steps.find(({ lastTakenStep }) => lastTakenStep) ?? steps[0]
  if (!next) return undefined
  const done = steps.filter(({ hasRead }) => hasRead).length
  const total = steps.length
  return { next, done, total, progress: `${Math.round((done / total) * 100)}%` }
}
