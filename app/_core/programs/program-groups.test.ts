import { expect, it } from 'vitest'
import { groupPrograms } from './program-groups'

it('sorts programmes by group and the newest first, and omits unknown groups', () => {
  // Some web views cannot parse a date with a short time zone such as "+00", so the app must do it
  // itself.
  const programs = [
    ['old', 'INIT', '2026-01-01T12:00:00+00'],
    ['accepted', 'POLICY_ACCEPTED', '2026-03-01T12:00:00Z'],
    ['new', 'INIT', '2026-02-01T12:00:00+00'],
    ['undated', 'INIT', undefined],
    ['begun', 'UPDATED', '2026-01-01T12:00:00Z'],
    ['other', 'ARCHIVED', '2026-01-01T12:00:00Z'],
    ['consent', 'POLICY', '2026-01-01T12:00:00Z'],
  ].map(([token, group, visibleIn]) => ({ token: token!, metadata: { group }, visibleIn }))
  const grouped = groupPrograms(programs)
  expect(grouped.map(({ token, first }) => (first ? `> ${token}` : token)).join(' ')).toBe(
    '> consent > begun > new old undated > accepted',
  )
})
