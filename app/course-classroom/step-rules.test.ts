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

describe('the step that opens in a course', () => {
  it.each([
    ['is the one that was asked for', steps('r', '', ''), 3, 3],
    ['is the first that was not read, locked or not', steps('r', 'r', 'l', ''), 0, 3],
    ['is a pending survey, in place of what follows it', steps('r', 'rs', ''), 3, 2],
    ['is a pending survey, without a wish', steps('r', 'rs', ''), 0, 2],
    ['is the survey itself', steps('r', 'rs', ''), 2, 2],
    ['is the first of two pending surveys', steps('rs', 'rs', ''), 2, 1],
    ['may lie before a pending survey', steps('r', 'rs', ''), 1, 1],
    ['may lie after an answered survey', steps('r', 'rsa', ''), 3, 3],
    ['may lie after a survey that was never opened', steps('r', 's', ''), 3, 3],
    ['is the first one that is not locked, once all were read', steps('rl', 'r', 'r'), 0, 2],
    ['is none, when all are read and locked', steps('rl', 'rl'), 0, undefined],
    ['is none in a course without steps', [], 0, undefined],
  ])('the step of the course that opens %s', (_, list, requested, opened) => {
    expect(getEligibleStepId(list, requested)).toBe(opened)
  })
})

it.each([
  ['next', 1, false, 3],
  ['previous', 3, true, 1],
  ['after the last', 5, false, undefined],
  ['before the first', 1, true, undefined],
  ['next of one that is not in the list', 9, false, undefined],
])('skips locked steps when it looks for a neighbouring step: %s', (_, id, isInverse, found) => {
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
