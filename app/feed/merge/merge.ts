import type { EntryEvent } from '@/_core/data/social/entry-events'
import { isSameId } from '@/_core/kernel/ids'
import { createLifetime, type Lifetime } from '@/_core/kernel/lifetime'
import type { Course } from '@/_core/tenant/course'
import { createCourseRotation } from './course-rotation'
import {
  type FeedListItem,
  feedTypes,
  type SourceKey,
  type SourceRecords,
  type TypedRecord,
} from './feed-records'
import { canAppendCourse, type Clock, nextSource } from './placement'
import type { ShownFeed } from './shown-feed'
import { createSource, type Reader } from './source'

export type Readers = { [Key in SourceKey]: Reader<SourceRecords[Key]> }

export interface MergeOptions {
  readers: Readers
  clock(): Clock
  /**
   * Schedules `work` as a separate browser task, so that building the feed does not block the screen. The
   * tasks run in the order of the calls.
   */
  scheduleTask(work: () => void): void
  /** Resolves when the rows have been rendered. */
  afterRender(): Promise<unknown>
  /**
   * The feed as the screen shows it. Its lists are replaced and never changed in place, because only that
   * updates the screen.
   */
  shown: ShownFeed
}

/**
 * `limit` is the number of rows in a page of the feed. The screen first shows `initialRowCount` rows, and
 * then `rowsPerUpdate` more with each update.
 */
const limit = 21
const rowsPerUpdate = 11
const initialRowCount = 3

/**
 * Builds the feed from its sources (entries, news, events and programmes) and the courses. Each row is added
 * in a browser task of its own. The feed is not strictly sorted by date: it also depends on which responses
 * arrive first. A refresh creates a new merge.
 */
export function createMerge(options: MergeOptions, lifetime: Lifetime) {
  const { readers, clock, scheduleTask, afterRender, shown } = options
  const sources = {
    events: createSource(readers.events),
    news: createSource(readers.news),
    social: createSource(readers.social),
    program: createSource(readers.program),
  }
  const allSources = Object.values(sources)
  const courses = createCourseRotation()
  const steps = createLifetime(lifetime)
  let merged: FeedListItem[] = []
  /** The entries that were deleted. A page may still contain them if its request was sent before. */
  const deletedEntries: EntryEvent[] = []
  /**
   * Whether pages have been requested and no row of the feed has been added since. While this is true, `load`
   * does nothing.
   */
  let isProcessing = false
  let isRunning = false

  const isPending = () => allSources.some(({ pending }) => pending)
  const isLast = () => allSources.every((source) => source.hasEnded())
  const schedule = (work: () => unknown, owner = lifetime) =>
    scheduleTask(() => owner.isOver || work())

  /**
   * Loads the next page of each source whose records are used up, or only of the source `only`. Then adds
   * rows until a page of the feed is full.
   */
  async function load(only?: (typeof allSources)[number]) {
    if (isLast() || isProcessing || (only ? only.pending : isPending())) return
    const sourcesToLoad = (only ? [only] : allSources).filter((source) => source.needsPage())
    isProcessing = sourcesToLoad.length > 0
    isRunning = shown.isLoading = true
    await Promise.all(sourcesToLoad.map((source) => source.readPage()))
    if (!lifetime.isOver) appendToFeed()
  }

  function appendToFeed() {
    // If a call of `appendToFeed` is still scheduled, cancel it. Otherwise the function would run twice when
    // a response has called it in the meantime.
    const step = steps.renew()
    courses.nextCourse()
    appendNextRecord()
    const course = canAppendCourse(merged) && courses.take()
    if (course) append({ feedType: 'COURSE', record: course })
    refill()

    if (!canAddMoreItems()) finish()
    else if (!isPending()) schedule(appendToFeed, step)
  }

  const isKept = ({ feedType, record }: TypedRecord) =>
    feedType !== 'SOCIAL' ||
    !deletedEntries.some(
      ({ instancesId, instancesThreadsToken }) =>
        record.instancesThreadsToken === instancesThreadsToken &&
        isSameId(record.instancesId, instancesId),
    )

  function append(row: TypedRecord) {
    if (isKept(row)) merged.push({ ...row, feedId: crypto.randomUUID() })
  }

  function appendNextRecord() {
    const nextRecords = Object.entries(sources).map(([key, { current }]) => [key, current])
    const key = nextSource(Object.fromEntries(nextRecords), merged.length, clock())
    if (key) append({ feedType: feedTypes[key], record: sources[key].take() } as TypedRecord)
  }

  /**
   * Take the next record of each source. If a source must first load a page, all others wait for it, because
   * its next record may belong before theirs.
   */
  function refill() {
    const sourcesToLoad = allSources.filter((source) => source.needsPage())
    isProcessing = false
    for (const source of sourcesToLoad) schedule(() => load(source))
    if (sourcesToLoad.length === 0) for (const source of allSources) source.refill()
  }

  function canAddMoreItems() {
    const isPageFull = merged.length > 0 && merged.length % limit === 0
    return !isPageFull && allSources.some((source) => source.hasWaiting())
  }

  function finish() {
    isRunning = false
    updateView()
  }

  function updateView() {
    const isFirst = shown.feed.length === 0
    shown.feed = merged.slice(0, isFirst ? initialRowCount : shown.feed.length + rowsPerUpdate)
    if (shown.feed.length === merged.length) showEnd()
    else if (isFirst) void afterRender().then(() => schedule(updateView))
    else schedule(updateView)
  }

  function showEnd() {
    shown.isLoading = isRunning || isPending()
    shown.hasEnded = isLast()
    shown.hasFailed = shown.hasEnded && allSources.some(({ hasFailed }) => hasFailed)
    showNonListed()
  }

  function showNonListed() {
    if (shown.hasEnded) shown.nonListedCourses = courses.getNonListedCourses(shown.nonListedCourses)
  }

  return {
    load: () => load(),

    setVisibleCourses(visible: Course[]) {
      courses.setVisible(visible)
      showNonListed()
    },

    deleteSocialEntry(entry: EntryEvent) {
      deletedEntries.push(entry)
      merged = merged.filter(isKept)
      shown.feed = shown.feed.filter(isKept)
      sources.social.repeatPage()
    },
  }
}
