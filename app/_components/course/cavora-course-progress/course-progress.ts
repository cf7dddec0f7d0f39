import { arrayFromObject } from '@/_core/data/collection-manipulation'
import type { CourseStep } from '@/_core/data/records/course-step'

/** How far a learner is in the steps of a course, and where they go on; nothing without steps. */
export function progressIn(tree: CourseStep[]) {
  const steps = arrayFromObject(tree)
  const next = steps.find(({ lastTakenStep }) => lastTakenStep) ?? steps[0]
  if (!next) return undefined
  const done = steps.filter(({ hasRead }) => hasRead).length
  const total = steps.length
  return { next, done, total, progress: `${Math.round((done / total) * 100)}%` }
}
