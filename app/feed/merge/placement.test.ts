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
  ['an entry if the news is older', { social: at(-1), news: at(-2) }, 'social'],
  ['news if an entry has the same date', { social: at(-1), news: at(-1) }, 'news'],
  ['an event that starts within a week, and not an entry', { social: at(-1), events: event(-5, 3, 4) }, 'events'],
  ['an entry that is dated after an event in more than a week', { social: at(9), events: event(-5, 8, 10) }, 'social'],
  ['an event in exactly a week, even if an entry is dated after it', { social: at(9), events: event(-5, 7, 10) }, 'events'],
  ['an entry that is newer than an event of the last two days', { social: at(-0.5), events: event(-1, 3, 4) }, 'social'],
  ['an event of the last two days if the entry is older', { social: at(-1.5), events: event(-1, 3, 4) }, 'events'],
  ['an entry that was written after the event ended', { social: at(-1), events: event(-5, -3, -2) }, 'social'],
  ['an entry written since the app started if the event is older than that', { social: at(-9), events: event(-11, 3, 4) }, 'social'],
  ['an event if both the event and the entry are older than the start of the app', { social: at(-10.5), events: event(-11, 3, 4) }, 'events'],
  ['an event that starts after the news was published', { news: at(-3), events: event(-5, -2, -1) }, 'events'],
  ['an event that was published after the news', { news: at(-3), events: event(-2, -4, -1) }, 'events'],
  ['an event that ended before the news was published', { news: at(-3), events: event(-6, -5, -4) }, 'events'],
  ['news that was published during the event', { news: at(-3), events: event(-6, -5, -2) }, 'news'],
  ['news if the entry and the event have no dates', { news: at(-3), social: at(), events: event() }, 'news'],
  ['an event without dates, and not an entry', { social: at(-1), events: event() }, 'events'],
  ['an entry if the row is not reserved for a programme', { program, social: at(-1) }, 'social'],
  ['a programme if nothing else is left', { program }, 'program'],
  ['undefined if no records are left', {}, undefined],
])('the next row of the feed is %s', (_, waiting, expected) => {
  expect(nextSource(waiting as NextRecords, 3, clock)).toBe(expected)
})
