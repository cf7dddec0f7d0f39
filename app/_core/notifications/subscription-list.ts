import { APP } from '../config/app'
import { CONFIG } from '../config/config'
import { DATA_PRELOAD } from '../config/data-preload'
import type { NotificationSubscription } from '../data/records/notification-subscription'
import { OrvaneNotifications } from '../data/small-services'
import { aList, type Expectation } from '../http/expectations'
import { classifyFailure } from '../http/classify-failure'
import { service } from '../kernel/service'

/** A function that changes the list of subscriptions in place after it has been loaded. */
type ListFilter = (appId: string, list: NotificationSubscription[]) => void

/** Reads and writes the current user's subscriptions for this app at the notification service. */
export const SubscriptionList = service('SubscriptionList', () => {
  /** The id of this app at the notification service. */
  let appId = DATA_PRELOAD.COURSE_APP
    ? `cavora-instance-${DATA_PRELOAD.course?.id}`
    : `cavora-hub-instance-${DATA_PRELOAD.hub.id}`
  let listFilter: ListFilter | undefined
  // Recognise a valid subscription by its `type`, because only those of phones have a `uuid`.
  const place = () => OrvaneNotifications().all('settings').identifiedBy('type')

  return {
    getAppId: () => appId,
    defineAppId(id: string) {
      if (typeof id === 'string') appId = id
    },
    defineListFilter(filter: ListFilter) {
      if (typeof filter === 'function') listFilter = filter
    },

    async readEntries() {
      const received = await place().getList(undefined, entriesOrNone).catch(emptyIfMissing)
      listFilter?.(appId, received)
      return received.filter((entry) => (entry.appId ?? '') === appId)
    },
    sendEntries: (entries: NotificationSubscription[]) => place().put(entries),

    newEntry: (
      type: NotificationSubscription['type'],
      enabled: boolean,
    ): NotificationSubscription => ({
      type,
      enabled,
      appId,
      appVersion: APP.version,
      appBuildNumber: APP.buildNumber,
      client: CONFIG.authentication.clientId,
      profileId: null,
      token: null,
    }),
  }
})

/** Accepts an empty response as an empty list, because the service may send one for a new user. */
const entriesOrNone: Expectation<NotificationSubscription[]> = (body, onInvalidItems) =>
  Object.keys(body ?? {}).length > 0
    ? aList<NotificationSubscription>('type')(body, onInvalidItems)
    : []

/**
 * Returns an empty list after the status 404, which the service may send for a new user. Throws all other
 * errors again.
 */
function emptyIfMissing(failure: unknown): NotificationSubscription[] {
  if (classifyFailure(failure) === 'missing') return []
  throw failure
}
