import { describe, expect, it } from 'vitest'
import type { Course } from './course'
import { joinState, timeExtensionState, isNotHidden, takesPart } from './course-rules'

const visitor = { isLogged: false, isApproved: true }
const member = { isLogged: true, isApproved: true }
const unapproved = { isLogged: true, isApproved: false }
const open = { settings: {} }
const invitedOnly = { settings: { invitedOnly: true } }
const invited = { invitationDate: '2026-01-01T00:00:00Z' }

describe('the rules for courses decide who takes part in a course and who can join it', () => {
  it.each([
    ['a visitor of a hub that is open to all', visitor, open, false, 'SUBSCRIBE'],
    [
      'a visitor of a hub that admits approved members only',
      { ...visitor, isApproved: false },
      open,
      false,
      'SUBSCRIBE',
    ],
    ['a member of the hub', member, open, false, 'SUBSCRIBE'],
    ['a member, before the settings of the course are loaded', member, {}, false, 'NOT_KNOWN'],
    [
      'a member without an invitation to an invite-only course',
      member,
      invitedOnly,
      false,
      'INVITED_ONLY',
    ],
    [
      'a member with an invitation to an invite-only course',
      member,
      { ...invitedOnly, ...invited },
      false,
      'SUBSCRIBE',
    ],
    [
      'a member with an invitation, before the settings of the course are loaded',
      member,
      invited,
      false,
      'SUBSCRIBE',
    ],
    ['a learner of the course', member, { scholar: true, ...invitedOnly }, true, undefined],
    ['an evaluator of the course', member, { evaluator: true }, true, undefined],
    ['an evaluator of the hub', { ...member, isEvaluator: true }, {}, true, undefined],
    [
      'an administrator of the hub',
      { ...member, isAdministrator: true },
      invitedOnly,
      true,
      undefined,
    ],
    ['a member whom the hub has not approved', unapproved, {}, false, undefined],
    [
      'a learner of the course whom the hub has not approved',
      unapproved,
      { scholar: true },
      false,
      undefined,
    ],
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
])('timeExtensionState returns %s for a learner of the course %j', (answer, course) => {
  expect(timeExtensionState(course as Course)).toBe(answer)
})

it.each([
  ['show a course before its settings are loaded', {}, true],
  ['show a course if its settings allow it', { visible: true, isVisible: true }, true],
  ['hide a course if its settings say so', { visible: true, isVisible: false }, false],
  ['hide an invisible course before its settings are loaded', { visible: false }, false],
])('lists of courses %s', (_, course, isShown) => {
  expect(isNotHidden(course as Course)).toBe(isShown)
})
