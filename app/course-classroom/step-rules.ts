import { holdsBack } from '@/_core/data/can-proceed'
import type { CourseStep } from '@/_core/data/records/course-step'

/*
 * Which step may be opened, and what lies around it. The steps stand in the order in which they are
 * read.
 */

/** The nearest step in one direction that is not locked. Those that were `refused` do not count. */
export function findNeighbour(
  steps: CourseStep[],
  id: number,
  isInverse = false,
  refused?: Set<number>,
): CourseStep | undefined {
  const place = steps.findIndex((step) => step.id === id)
  if (place < 0) return undefined
  const mayOpen = (step: CourseStep) => step.unlocked && !refused?.has(step.id)
  return isInverse ? steps.slice(0, place).findLast(mayOpen) : steps.slice(place + 1).find(mayOpen)
}

/** Where to go instead of a step that does not open: back where possible, else on. */
export const getNextPossibleStep = (steps: CourseStep[], id: number, refused?: Set<number>) =>
  findNeighbour(steps, id, true, refused) ?? findNeighbour(steps, id, false, refused)

/** A survey that has been seen and not answered, which closes the way to all that follows. */
export const isPendingSurvey = (step: CourseStep) =>
  step.type === 'SURVEY' && step.hasRead && holdsBack(step)

/** Those before the first that was not read. */
function readPart(steps: CourseStep[]) {
  const firstUnread = steps.findIndex(({ hasRead }) => !hasRead)
  return firstUnread < 0 ? steps : steps.slice(0, firstUnread)
}

/** The steps that no pending survey closes, and that survey itself. */
export function upToPendingSurvey(steps: CourseStep[]) {
  const place = readPart(steps).findIndex(isPendingSurvey)
  return place < 0 ? steps : steps.slice(0, place + 1)
}

/**
 * The step that opens for the one that was asked for: itself, unless a pending survey lies before it.
 * Without a wish it is the first that was not read, locked or not.
 */
export function getEligibleStepId(steps: CourseStep[], requestedId: number): number | undefined {
  const read = readPart(steps)
  const survey = read.find((step) => isPendingSurvey(step) && step.id !== requestedId)
  const reachable = survey ? steps.slice(0, steps.indexOf(survey)) : steps

  const eligible =
    reachable.find(({ id }) => id === requestedId) ??
    survey ??
    steps[read.length] ??
    steps.find(({ unlocked }) => unlocked)
  return eligible?.id
}
