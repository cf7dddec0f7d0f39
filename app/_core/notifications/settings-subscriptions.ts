import type { NotificationSubscription } from '../data/records/notification-subscription'
import { AppPushNotifications } from '../device/app-push-notifications'
import { answerOf } from '../http/answer-of'
import { useLifetime } from '../kernel/lifetime'
import { isOutdated } from '../kernel/outdated'
import { createTurns } from '../kernel/turns'
import { userService } from '../session/session-lifetime'
import { describePhone } from './describe-phone'
import { entryOfPhone, untilRested, wakeEntry } from './resting-entry'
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
export const SettingsSubscriptions = userService('SettingsSubscriptions', () => {
  const { readEntries, sendEntries, newEntry, ...definitions } = SubscriptionList()
  const { options, showStored, takeMoved } = createSwitches()
  const session = useLifetime()
  const inTurn = createTurns()

  let reading: Promise<SubscriptionSettings> | undefined
  /** When the list was read or sent. */
  let knownSince = 0
  /** The device has applied a switch that the service failed to store. */
  let isDeviceAhead = false

  async function read() {
    await untilRested()
    session.signal.throwIfAborted()
    return take(await readEntries())
  }

  /** Updates the switches from the service's list, and adds the subscriptions that it lacks. */
  async function take(list: NotificationSubscription[]) {
    const phone = await describePhone()
    session.signal.throwIfAborted()
    const known = entryOfPhone(list, phone?.uuid)
    await wakeEntry(known, list)

    const mail = list.findLast(({ type }) => type === 'EMAIL')
    showStored(options.email, mail)
    if (!mail) list.push({ ...newEntry('EMAIL', options.email.enabled), emailFrequency: 'ONLINE' })

    // Push messages are on for a new phone. Another phone may be off only because of a sign-out there.
    const others = phone ? [] : list.filter(({ type }) => type === 'ANDROID')
    showStored(options.mobile, known ?? others.at(-1))
    if (phone && !known) list.push({ ...newEntry('ANDROID', options.mobile.enabled), ...phone })

    if (isDeviceAhead) AppPushNotifications().setSubscription(options.mobile.enabled)
    isDeviceAhead = false
    return { options, list }
  }

  function keep(current: Promise<SubscriptionSettings>) {
    reading = current
    knownSince = Date.now()
    // Request the list again after a failure.
    current.catch(() => reading === current && (reading = undefined))
    return current
  }

  /**
   * Returns the subscriptions, loaded once or again if `isFresh` is true. Those that the service does not
   * know yet have no token. Rejects when the service fails, because sending back an empty list would undo the
   * user's choices.
   */
  const list = (isFresh = false) => (!isFresh && reading) || keep(read())

  /** Returns a recent list. All of it is sent back, so an old one would undo changes from another device. */
  async function newest() {
    const known = await list()
    if (!isOutdated(knownSince)) return known
    const entries = await answerOf(readEntries())
    session.signal.throwIfAborted()
    return entries ? keep(take(entries)) : known
  }

  function align(entry: NotificationSubscription, moved: SubscriptionOption[]) {
    const option = Object.values(options).find(({ type }) => type === entry.type)
    if (!option) {
      return console.log(
        'SettingsSubscriptions::alignSubscriptions: Unrecognizable subscription',
        entry,
      )
    }
    // Phones on which the user has signed out stay off, unless the switch for phones was moved.
    if (option === options.email || moved.includes(option)) entry.enabled = option.enabled
  }

  async function store() {
    session.signal.throwIfAborted()
    let moved: SubscriptionOption[] = []
    try {
      const { list: entries } = await newest().finally(() => (moved = takeMoved()))
      for (const entry of entries) align(entry, moved)
      const answer = await sendEntries(entries)
      knownSince = Date.now()
      // Load the tokens of new subscriptions. Without them, the next update would add the same ones again.
      if (entries.some(({ token }) => !token)) {
        void keep(readEntries().then((list) => ({ options, list })))
      }
      return answer
    } catch (failure) {
      reading = undefined
      isDeviceAhead ||= moved.includes(options.mobile)
      throw failure
    }
  }

  return {
    ...definitions,
    list,
    /** Stores the state of the switches. After a failure, the next `list` returns what is stored. */
    update: () => inTurn(store),
    /** Clears the list, but not the switches. */
    clearList: () =>
      void reading?.then(
        ({ list }) => list.splice(0),
        () => undefined,
      ),
  }
})
