import { describe, expect, it } from 'vitest'
import type { Course } from './course'
import { joinState, timeExtensionState, isNotHidden, takesPart } from './course-rules'

const visitor = { isLogged: false, isApproved: true }
const member = { isLogged: true, isApproved: true }
const unapproved = { isLogged: true, isApproved: false }
const open = { settings: {} }
const invitedOnly = { settings: { invitedOnly: true } }
const invited = { invitationDate: '2026-01-01T00:00:00Z' }

describe('taking part in a course and joining it', () => {
  it.each([
    ['a visitor', visitor, open, false, 'SUBSCRIBE'],
    ['a visitor of a closed hub', { ...visitor, isApproved: false }, open, false, 'SUBSCRIBE'],
    ['a member', member, open, false, 'SUBSCRIBE'],
    ['a member, before it has told whom it takes', member, {}, false, 'NOT_KNOWN'],
    ['a member, without an invitation', member, invitedOnly, false, 'INVITED_ONLY'],
    ['a member with an invitation', member, { ...invitedOnly, ...invited }, false, 'SUBSCRIBE'],
    ['the same, before it has told', member, invited, false, 'SUBSCRIBE'],
    ['a learner', member, { scholar: true, ...invitedOnly }, true, undefined],
    ['its evaluator', member, { evaluator: true }, true, undefined],
    ['who evaluates in the hub', { ...member, isEvaluator: true }, {}, true, undefined],
    ['who runs the hub', { ...member, isAdministrator: true }, invitedOnly, true, undefined],
    ['a member whom the hub has not approved', unapproved, {}, false, undefined],
    ['the same as a learner', unapproved, { scholar: true }, false, undefined],
  ])(
    'decides whether a user takes part in a course, and whether they can join it: %s',
    (_, user, course, isPart, answer) => {
      expect(takesPart(course as Course, user)).toBe(isPart)
      expect(joinState(course as Course, user)).toBe(answer)
    },
  )
})

const accepting = { settings: { acceptTimeExtensionRequest: true } }
it.each([
  ['REQUEST_TIME', { ...accepting, hasRequestedTimeExtension: false }],
  ['AWAITING_RESPONSE', { ...accepting, hasRequestedTimeExtension: true }],
  [undefined, accepting],
  ['TIMEOUT', { settings: {} }],
  [undefined, { hasRequestedTimeExtension: false }],
])('offers %s to a learner who wants more time for a course', (answer, course) => {
  expect(timeExtensionState(course as Course)).toBe(answer)
})

it.each([
  ['as long as nobody has told more of it', {}, true],
  ['once its settings allow it', { visible: true, isVisible: true }, true],
  ['not when its settings hide it', { visible: true, isVisible: false }, false],
  ['not before its settings are there, when it is no course to be seen', { visible: false }, false],
])('lists show a course %s', (_, course, isShown) => {
  expect(isNotHidden(course as Course)).toBe(isShown)
})
