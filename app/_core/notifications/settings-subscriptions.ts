import type { NotificationSubscription } from '../data/records/notification-subscription'
import { AppPushNotifications } from '../device/app-push-notifications'
import { optionalResponse } from '../http/optional-response'
import { useLifetime } from '../kernel/lifetime'
import { isOutdated } from '../kernel/outdated'
import { createQueue } from '../kernel/queue'
import { sessionService } from '../session/session-lifetime'
import { describePhone } from './describe-phone'
import {
  enablePhoneSubscription,
  subscriptionOfPhone,
  whenSubscriptionDisabled,
} from './phone-subscription'
import { SubscriptionList } from './subscription-list'
import {
  createSwitches,
  type SubscriptionOption,
  type SubscriptionOptions,
} from './subscription-switches'

export interface SubscriptionSettings {
  options: SubscriptionOptions
  list: NotificationSubscription[]
}

/** Whether the user gets mails and push messages from this app. */
export const SettingsSubscriptions = sessionService('SettingsSubscriptions', () => {
  const { readEntries, sendEntries, newEntry, ...definitions } = SubscriptionList()
  const { options, showStored, takeUnsentChanges } = createSwitches()
  const session = useLifetime()
  const enqueue = createQueue()

  let reading: Promise<SubscriptionSettings> | undefined
  /** The time (ms) when the list of subscriptions was last loaded or saved. */
  let knownSince = 0
  /**
   * Whether the user has switched push messages on or off on this phone, but the service has failed to store
   * that.
   */
  let isDeviceAhead = false

  async function read() {
    await whenSubscriptionDisabled()
    session.signal.throwIfAborted()
    return applyList(await readEntries())
  }

  /** Sets the switches to the state in the service's list, and adds the subscriptions that the list lacks. */
  async function applyList(list: NotificationSubscription[]) {
    const phone = await describePhone()
    session.signal.throwIfAborted()
    const known = subscriptionOfPhone(list, phone?.uuid)
    await enablePhoneSubscription(known, list)

    const mail = list.findLast(({ type }) => type === 'EMAIL')
    showStored(options.email, mail)
    if (!mail) list.push({ ...newEntry('EMAIL', options.email.enabled), emailFrequency: 'ONLINE' })

    // Turn on push messages for a new phone, whatever the state of other phones is: they may be off only
    // because the user has signed out there.
    const others = phone ? [] : list.filter(({ type }) => type === 'ANDROID')
    showStored(options.mobile, known ?? others.at(-1))
    if (phone && !known) list.push({ ...newEntry('ANDROID', options.mobile.enabled), ...phone })

    if (isDeviceAhead) AppPushNotifications().setSubscription(options.mobile.enabled)
    isDeviceAhead = false
    return { options, list }
  }

  function cacheList(current: Promise<SubscriptionSettings>) {
    reading = current
    knownSince = Date.now()
    // Forget a failed request for the list of subscriptions, so that the next call sends a new one.
    current.catch(() => reading === current && (reading = undefined))
    return current
  }

  /**
   * Returns the user's subscriptions. They are loaded once, and again if `isFresh` is true. A subscription
   * that the service does not know yet has no token. Rejects when the service fails, because an empty list
   * would be sent back later and undo the user's choices.
   */
  const list = (isFresh = false) => (!isFresh && reading) || cacheList(read())

  /**
   * Returns a recent list of subscriptions, for the settings and for updates. An update sends back all of it, so
   * an old list would undo changes from another device.
   */
  async function recentList() {
    const known = await list()
    if (!isOutdated(knownSince)) return known
    const entries = await optionalResponse(readEntries())
    session.signal.throwIfAborted()
    return entries ? cacheList(applyList(entries)) : known
  }

  function applySwitch(entry: NotificationSubscription, unsentChanges: SubscriptionOption[]) {
    const option = Object.values(options).find(({ type }) => type === entry.type)
    if (!option) {
      return console.log(
        'SettingsSubscriptions::alignSubscriptions: Unrecognizable subscription',
        entry,
      )
    }
    // Leave phones on which the user has signed out turned off, unless the switch for phones was moved.
    if (option === options.email || unsentChanges.includes(option)) entry.enabled = option.enabled
  }

  async function store() {
    session.signal.throwIfAborted()
    let unsentChanges: SubscriptionOption[] = []
    try {
      const { list: entries } = await recentList().finally(
        () => (unsentChanges = takeUnsentChanges()),
      )
      for (const entry of entries) applySwitch(entry, unsentChanges)
      const answer = await sendEntries(entries)
      knownSince = Date.now()
      // Load the tokens of new subscriptions. Without them, the next update would add the same ones again.
      if (entries.some(({ token }) => !token)) {
        void cacheList(readEntries().then((list) => ({ options, list })))
      }
      return answer
    } catch (failure) {
      reading = undefined
      isDeviceAhead ||= unsentChanges.includes(options.mobile)
      throw failure
    }
  }

  return {
    ...definitions,
    list,
    recentList,
    /**
     * Saves the state of the switches at the service. If that fails, the next call of `list` loads the stored
     * state.
     */
    update: () => enqueue(store),
    /** Empties the loaded list of subscriptions, but does not change the switches. */
    clearList: () =>
      void reading?.then(
        ({ list }) => list.splice(0),
        () => undefined,
      ),
  }
})
