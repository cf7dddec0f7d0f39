import { expect, it } from 'vitest'
import { type NextRecords, nextSource } from './placement'

const now = Date.UTC(2026, 5, 15)
/** Returns the date `days` after the present. In these tests, the app has started ten days ago. */
const day = (days?: number) =>
  days === undefined ? undefined : new Date(now + days * 86_400_000).toISOString()
const clock = { now, initializatedAt: Date.parse(day(-10)!) }

const at = (published?: number) => ({ publishedAt: day(published) })
const event = (published?: number, starts?: number, ends?: number) => ({
  ...at(published),
  startsAt: day(starts),
  endsAt: day(ends),
})
const program = {}

// prettier-ignore
it.each([
  ['an entry before older news', { social: at(-1), news: at(-2) }, 'social'],
  ['news before an entry of the same moment', { social: at(-1), news: at(-1) }, 'news'],
  ['a near event before the entries', { social: at(-1), events: event(-5, 3, 4) }, 'events'],
  ['an entry dated after a far event', { social: at(9), events: event(-5, 8, 10) }, 'social'],
  ['but not after one in exactly a week', { social: at(9), events: event(-5, 7, 10) }, 'events'],
  ['an entry newer than a fresh event', { social: at(-0.5), events: event(-1, 3, 4) }, 'social'],
  ['a fresh event before an older entry', { social: at(-1.5), events: event(-1, 3, 4) }, 'events'],
  ['an entry written after the event ended', { social: at(-1), events: event(-5, -3, -2) }, 'social'],
  ['an entry new since the start, before an event that is not', { social: at(-9), events: event(-11, 3, 4) }, 'social'],
  ['the event where neither is', { social: at(-10.5), events: event(-11, 3, 4) }, 'events'],
  ['an event that starts after the news', { news: at(-3), events: event(-5, -2, -1) }, 'events'],
  ['an event published after the news', { news: at(-3), events: event(-2, -4, -1) }, 'events'],
  ['an event that ended before the news', { news: at(-3), events: event(-6, -5, -4) }, 'events'],
  ['news that came while the event ran', { news: at(-3), events: event(-6, -5, -2) }, 'news'],
  ['news before all that has no date', { news: at(-3), social: at(), events: event() }, 'news'],
  ['an event without dates before an entry', { social: at(-1), events: event() }, 'events'],
  ['an entry before a programme that is not due', { program, social: at(-1) }, 'social'],
  ['a programme when nothing else waits', { program }, 'program'],
  ['nothing when nothing waits', {}, undefined],
])('chooses the next row of the feed: %s', (_, waiting, expected) => {
  expect(nextSource(waiting as NextRecords, 3, clock)).toBe(expected)
})
