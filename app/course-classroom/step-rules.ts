import { blocksProgress } from '@/_core/data/can-proceed'
import type { CourseStep } from '@/_core/data/records/course-step'

/* The rules for opening steps. All lists of steps are in reading order. */

/** Returns the nearest step in one direction that is not locked. Skips the steps in `refused`. */
export function findNeighbour(
  steps: CourseStep[],
  id: number,
  isInverse = false,
  refused?: Set<number>,
): CourseStep | undefined {
  const index = steps.findIndex((step) => step.id === id)
  if (index < 0) return undefined
  const canOpen = (step: CourseStep) => step.unlocked && !refused?.has(step.id)
  return isInverse ? steps.slice(0, index).findLast(canOpen) : steps.slice(index + 1).find(canOpen)
}

/**
 * Returns the step to open instead of one that can't be opened: an earlier one if possible, or else a later
 * one.
 */
export const getNextPossibleStep = (steps: CourseStep[], id: number, refused?: Set<number>) =>
  findNeighbour(steps, id, true, refused) ?? findNeighbour(steps, id, false, refused)

/** Whether the learner has opened this mandatory survey but not answered it. It blocks all steps after it. */
export const isPendingSurvey = (step: CourseStep) =>
  step.type === 'SURVEY' && step.hasRead && blocksProgress(step)

/** Returns the steps before the first unread one. */
function getReadSteps(steps: CourseStep[]) {
  const firstUnread = steps.findIndex(({ hasRead }) => !hasRead)
  return firstUnread < 0 ? steps : steps.slice(0, firstUnread)
}

/**
 * Returns the steps up to and including the first survey that blocks the steps after it. If there is no such
 * survey, returns all steps.
 */
export function upToPendingSurvey(steps: CourseStep[]) {
  const index = getReadSteps(steps).findIndex(isPendingSurvey)
  return index < 0 ? steps : steps.slice(0, index + 1)
}

/**
 * Returns the id of the step to open when a step is requested: the same step, unless an unanswered mandatory
 * survey before it blocks the way. If no step is requested, returns such a survey or else the first unread
 * step, even if it is locked.
 */
export function getEligibleStepId(steps: CourseStep[], requestedId: number): number | undefined {
  const readSteps = getReadSteps(steps)
  const survey = readSteps.find((step) => isPendingSurvey(step) && step.id !== requestedId)
  const reachable = survey ? steps.slice(0, steps.indexOf(survey)) : steps

  const eligible =
    reachable.find(({ id }) => id === requestedId) ??
    survey ??
    steps[readSteps.length] ??
    steps.find(({ unlocked }) => unlocked)
  return eligible?.id
}
