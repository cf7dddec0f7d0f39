import { expect, it } from 'vitest'
import { addSettings, type Setting } from './settings'

it.each([
  ['INVITE_ONLY', 'TRUE', { inviteOnly: true }],
  ['HIDE_INVITE_ONLY_COURSES', 'False', { hideInviteOnlyCourses: false }],
  ['LIMIT', '007', { limit: 7 }],
  ['LIMIT', '-5', { limit: '-5' }],
  ['LIMIT', '1.5', { limit: '1.5' }],
  ['CUSTOM_TRANSLATION_KEY', '', { customTranslationKey: '' }],
])('converts the setting %s with the value "%s" to %j', (type, value, expected) => {
  expect(addSettings([{ type, value }])).toEqual(expected)
})

it('updates the known settings of a hub, and accepts a setting without a value', () => {
  const settings = { inviteOnly: true, hasNews: true }
  const pairs = [{ type: 'BROKEN' }, { type: 'INVITE_ONLY', value: 'false' }] as Setting[]
  expect(addSettings(pairs, settings)).toBe(settings)
  expect(settings).toEqual({ inviteOnly: false, hasNews: true, broken: undefined })
})

it.each([null, 'MEMBERS', [{ type: 'INVITE_ONLY', value: 'true' }]])(
  'replaces known settings that are no record: %j',
  (known) => {
    expect(addSettings([{ type: 'HAS_NEWS', value: 'true' }], known)).toEqual({ hasNews: true })
  },
)
