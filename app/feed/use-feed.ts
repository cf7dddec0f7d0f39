import { shallowReactive, watch } from 'vue'
import { APP_NETWORK_ENTRIES } from '@/_core/data/social/entry-events'
import { optionalResponse } from '@/_core/http/optional-response'
import { ignoreMissing } from '@/_core/http/classify-failure'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { listen } from '@/_core/kernel/events'
import { pausePrefetch } from '@/_core/kernel/prefetch'
import { useLifetime } from '@/_core/kernel/lifetime'
import { afterDrawing, pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'
import { guardResult } from '@/_core/navigation/guard-result'
import { NetworkService } from '@/_core/network/network-service'
import { createReaders } from './feed.readers'
import { type FeedListItem, feedTypes, type SourceKey } from './merge/feed-records'
import { createMerge, type Readers } from './merge/merge'
import { emptyFeed } from './merge/shown-feed'
import { createTaskQueue } from './task-queue'

const clock = () => ({ now: Date.now(), initializatedAt: scope.initializatedAt?.getTime() })
/** Waits for two frames, because a card is rendered only after its placeholder has come into view. */
const afterRender = () => afterDrawing().then(afterDrawing)

const readableNetworks = () => NetworkService().getReadableNetworksId().join()

/**
 * Loads the home feed, in the form that `NextPage` and `PullToRefresh` need. Updates it when courses,
 * networks or programmes change.
 */
export function useFeed(isAtTop: () => Promise<boolean>) {
  const screen = useLifetime()
  const scheduleTask = createTaskQueue(screen)
  let merge: ReturnType<typeof createMerge>
  /**
   * The ids of the networks whose entries the feed contains. Undefined makes the feed reload at the next
   * change, even if the networks are the same.
   */
  let feedNetworks: string | undefined

  const list = shallowReactive({
    ...emptyFeed(),
    loadMore: () => merge.load(),
    refresh: () => refresh(),
  })

  /** Reloads the feed. Resolves when the first page is shown or the user leaves the screen. */
  function refresh(readers?: Readers) {
    reload(readers)
    return new Promise<unknown>((resolve) => {
      watch(() => list.isLoading, resolve, { once: true })
      screen.onEnd(() => resolve(undefined))
    })
  }

  /**
   * Starts the feed again from its first page. Until the new rows are ready, the screen shows the rows in
   * `initialRows`.
   */
  function reload(readers = createReaders(), initialRows: FeedListItem[] = []) {
    Object.assign(list, { ...emptyFeed(), feed: initialRows })
    feedNetworks = readableNetworks()
    merge = createMerge({ readers, clock, scheduleTask, afterRender, shown: list }, screen.renew())
    loadVisibleCourses()
    void merge.load()
  }

  /** A hub without courses has a placeholder course, which the feed does not show. */
  function loadVisibleCourses() {
    const courses = scope.courses ?? []
    merge.setVisibleCourses(courses.filter(({ isVisible, isDummy }) => isVisible && !isDummy))
  }

  let isWaitingForNetworks = false
  /**
   * Reloads the feed if the user can read other networks than before. Waits until all networks have loaded,
   * so that several new ones cause only one reload.
   */
  async function reloadSocialInstances() {
    if (isWaitingForNetworks) return
    isWaitingForNetworks = true
    await optionalResponse(NetworkService().whenKnown())
    isWaitingForNetworks = false
    // Don't reload for the same networks, because the user would lose their place in the feed.
    if (screen.isOver || readableNetworks() === feedNetworks) return
    if (feedNetworks === undefined || list.feed.length === 0) reload()
    else await addLateNetworks()
  }

  /**
   * Adds the entries of networks that have loaded after the feed. The old rows are replaced only when the
   * whole new first page has loaded. If the user has scrolled, nothing changes until the next visit.
   */
  async function addLateNetworks() {
    const { feed } = list
    const requestedNetworks = readableNetworks()
    const readers = createReaders()
    const reads = (Object.keys(feedTypes) as SourceKey[]).map(async (source) => {
      const hasRows = feed.some(({ feedType }) => feedType === feedTypes[source])
      // If the request for a type of record fails, such as the news, cancel the update when the feed shows
      // rows of that type, because they would disappear. Ignore the failure when it shows none.
      return readers[source].read(0).catch(hasRows ? ignoreMissing : reportUnexpected)
    })
    const firstPages = await Promise.all(reads).catch(reportUnexpected)
    if (!firstPages || !(await isAtTop())) return
    // If the feed has changed while the new page was loading, load it again: the page may contain an entry
    // that has been deleted.
    const hasChanged = list.feed !== feed || readableNetworks() !== requestedNetworks
    if (hasChanged) await reloadSocialInstances()
    else reload(readers, feed)
  }

  listen('bootstrap:completed', loadVisibleCourses)
  listen('bootstrap:course:settings:completed', loadVisibleCourses)
  let wasInvited = false
  listen('social:instance:released', () => {
    // Reload after the first invitation even if the networks are the same: it may give access to more content
    // in one of them.
    if (!wasInvited || readableNetworks() !== feedNetworks) feedNetworks = undefined
    wasInvited = true
    void reloadSocialInstances()
  })
  listen('social:instance:permission:loaded', reloadSocialInstances)
  listen('SYSTEM_CHAIN_NEW_EXECUTION', () => reload())
  listen(APP_NETWORK_ENTRIES.events.destroy, (entry) => merge.deleteSocialEntry(entry), {
    evenIfHandled: true,
  })
  // Delay background loading until the rows are rendered, which is a moment after their data has arrived.
  pausePrefetch(refresh(guardResult('readers')).then(() => pause(100)))

  return list
}
