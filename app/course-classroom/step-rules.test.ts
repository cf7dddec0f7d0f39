import { describe, expect, it } from 'vitest'
import type { CourseStep } from '@/_core/data/records/course-step'
import {
  findNeighbour,
  getEligibleStepId,
  getNextPossibleStep,
  isPendingSurvey,
} from './step-rules'

/** Creates steps: "r" was read, "s" is a mandatory survey, "a" was answered, "l" is locked. */
const steps = (...signs: string[]) =>
  signs.map((sign, index) => ({
    id: index + 1,
    type: sign.includes('s') ? 'SURVEY' : 'CONTENT',
    hasRead: sign.includes('r'),
    mandatory: sign.includes('s'),
    answered: sign.includes('a'),
    unlocked: !sign.includes('l'),
  })) as CourseStep[]

describe('selection of the step that a course opens', () => {
  it.each([
    ['the requested step', steps('r', '', ''), 3, 3],
    [
      'the first unread step, even if it is locked, when no step is requested',
      steps('r', 'r', 'l', ''),
      0,
      3,
    ],
    ['an unanswered mandatory survey instead of a step after it', steps('r', 'rs', ''), 3, 2],
    ['an unanswered mandatory survey when no step is requested', steps('r', 'rs', ''), 0, 2],
    ['an unanswered mandatory survey when it is requested', steps('r', 'rs', ''), 2, 2],
    ['the first of two unanswered mandatory surveys', steps('rs', 'rs', ''), 2, 1],
    ['a requested step before an unanswered mandatory survey', steps('r', 'rs', ''), 1, 1],
    ['a requested step after an answered mandatory survey', steps('r', 'rsa', ''), 3, 3],
    ['a requested step after a mandatory survey that was never opened', steps('r', 's', ''), 3, 3],
    ['the first unlocked step when all steps have been read', steps('rl', 'r', 'r'), 0, 2],
    ['no step when all steps have been read and are locked', steps('rl', 'rl'), 0, undefined],
    ['no step in a course without steps', [], 0, undefined],
  ])('a course opens %s', (_, list, requested, opened) => {
    expect(getEligibleStepId(list, requested)).toBe(opened)
  })
})

it.each([
  ['finds the next one', 1, false, 3],
  ['finds the previous one', 3, true, 1],
  ['finds none after the last step', 5, false, undefined],
  ['finds none before the first step', 1, true, undefined],
  ['finds none for a step that is not in the list', 9, false, undefined],
])('the search for a neighbouring unlocked step %s', (_, id, isInverse, found) => {
  expect(findNeighbour(steps('', 'l', '', 'l', ''), id, isInverse)?.id).toBe(found)
})

it('falls back to an earlier step that can be opened, or else to a later one', () => {
  const list = steps('', 'l', '', '')
  expect(getNextPossibleStep(list, 3)?.id).toBe(1)
  expect(getNextPossibleStep(list, 3, new Set([3, 1]))?.id).toBe(4)
  expect(getNextPossibleStep(list, 3, new Set([3, 1, 4]))).toBeUndefined()
})

it('lets a mandatory survey block the steps after it only once the learner has opened the survey', () => {
  expect(steps('s', 'rs', 'rsa', 'r').map(isPendingSurvey)).toEqual([false, true, false, false])
})
