import { type DateValue, readDate } from '@/_core/dates/read-date'
import type { FeedListItem, SourceKey, SourceRecords } from './feed-records'

/** The next record of each source of the feed. One of them becomes the next row. */
export type NextRecords = Partial<SourceRecords>

/** The times that decide the order of the feed, in milliseconds since 1970. */
export interface Clock {
  now: number
  /** The time at which the app last finished loading the hub. */
  initializatedAt?: number
}

const appendProgramIndex = 7
const appendCourseIndex = 10
const day = 24 * 3600 * 1000

/**
 * Converts the date of a record to milliseconds. Returns NaN for a missing date, so that all comparisons with
 * it are false.
 */
const time = (date: DateValue) => readDate(date)?.getTime() ?? NaN

/**
 * Returns the source whose record becomes the next row of the feed, which has `length` rows so far. Returns
 * undefined if no source has a record left.
 */
export function nextSource(
  waiting: NextRecords,
  length: number,
  clock: Clock,
): SourceKey | undefined {
  if (canAppendProgram(waiting, length)) return 'program'
  if (canAppendSocialThread(waiting, clock)) return 'social'
  if (canAppendEvents(waiting)) return 'events'
  if (canAppendNews(waiting)) return 'news'
}

/** Courses are placed at the top and after every ten rows, but never two in a row. */
export const canAppendCourse = (rows: FeedListItem[]) =>
  (rows.length === 1 || rows.length % appendCourseIndex === 0) && rows.at(-1)?.feedType !== 'COURSE'

const canAppendProgram = ({ program, events, news, social }: NextRecords, length: number) =>
  program && (length % appendProgramIndex === 0 || !(events || news || social))

const canAppendSocialThread = (waiting: NextRecords, clock: Clock) =>
  waiting.social && isNewsAppendableSocial(waiting) && isEventsAppendableSocial(waiting, clock)

const canAppendEvents = (waiting: NextRecords) => waiting.events && isNewsAppendableEvents(waiting)

const canAppendNews = ({ news }: NextRecords) => Boolean(news)

const isNewsAppendableSocial = ({ social, news }: NextRecords) =>
  !news || time(social?.publishedAt) > time(news.publishedAt)

/**
 * Whether an entry comes before an event in the feed. By default the event comes first, unless one of the
 * conditions below is true.
 */
function isEventsAppendableSocial(
  { social, events }: NextRecords,
  { now, initializatedAt }: Clock,
) {
  if (!events) return true
  const written = time(social?.publishedAt)
  const [starts, published] = [time(events.startsAt), time(events.publishedAt)]
  const initialized = time(initializatedAt)

  const isEventsStartsBeforeThread = starts - 7 * day > now && written > starts
  const isEventsPublishedBeforeThread = published + 2 * day > now && written > published
  const isEventsExpiredSocial = time(events.endsAt) < written
  const isEventPublishedBeforeInitializationAndSocialAfterInitialization =
    published < initialized && written > initialized
  return (
    isEventsStartsBeforeThread ||
    isEventsPublishedBeforeThread ||
    isEventsExpiredSocial ||
    isEventPublishedBeforeInitializationAndSocialAfterInitialization
  )
}

function isNewsAppendableEvents({ events, news }: NextRecords) {
  if (!news) return true
  const published = time(news.publishedAt)

  const isEventsStartsAfterNews = time(events?.startsAt) > published
  const isEventsPublishedAfterNews = time(events?.publishedAt) > published
  const isEventsEndsBeforeNews = time(events?.endsAt) < published
  return isEventsStartsAfterNews || isEventsPublishedAfterNews || isEventsEndsBeforeNews
}
