import { watch } from 'vue'
import { CONFIG } from '../config/config'
import type { NotificationSubscription as Entry } from '../data/records/notification-subscription'
import { AppPushNotifications } from '../device/app-push-notifications'
import { Connection } from '../device/connection'
import { joinAddress } from '../http/address'
import { http } from '../http/client'
import { aList } from '../http/expectations'
import { reportUnexpected } from '../http/report-unexpected'
import { deviceStorage } from '../kernel/storage'
import { SubscriptionList } from './subscription-list'

const address = joinAddress(CONFIG.api.notification, 'settings')

/**
 * Returns the storage key that marks a subscription as turned off by a sign-out. The service cannot
 * distinguish it from one that the user has turned off.
 */
const keyOf = ({ token }: Entry) => `push-entry-rests-${token}`

export const subscriptionOfPhone = (list: Entry[], phoneId?: string) =>
  list.findLast(({ type, uuid }) => type === 'ANDROID' && uuid === phoneId)

let disabling: Promise<unknown> | undefined

/**
 * Turns off push messages after a sign-out: first on the phone, and then in the user's subscriptions, with the
 * Authorization header of the user who has left. The second step waits until the phone is online. The header
 * is never stored.
 */
export function disablePhoneSubscription(readHeader: () => Promise<string>) {
  void AppPushNotifications().forgetUser()
  disabling = Promise.all([disabling, disableAtService(readHeader).catch(reportUnexpected)])
}

/**
 * Resolves when the push subscription of the previous session is turned off, or could not be. A user who
 * signs in again at once must wait for that.
 */
export const whenSubscriptionDisabled = () => disabling

async function disableAtService(readHeader: () => Promise<string>) {
  const ids = await AppPushNotifications().getIds()
  if (!ids) return
  const { isOnline } = Connection()
  if (!isOnline()) await new Promise((resolve) => watch(isOnline, resolve, { once: true }))

  const headers = { Authorization: await readHeader() }
  const asThem = { hasAuthentication: false, headers, ignoreHttpQueue: true }
  // Load the list of subscriptions again: all of it is sent back, and the user may have changed it on another
  // phone.
  const { data } = await http.get(address, { ...asThem, expects: aList<Entry>('type') })
  const list = data.filter(({ appId }) => appId === SubscriptionList().getAppId())
  const own = subscriptionOfPhone(list, ids.userId)
  if (!own?.enabled) return
  deviceStorage.setItem(keyOf(own), 'true')
  own.enabled = false
  await http.put(address, list, asThem)
}

/** Turns the phone's push subscription on again when the user signs in after a sign-out. */
export async function enablePhoneSubscription(own: Entry | undefined, list: Entry[]) {
  if (!own || !deviceStorage.getItem(keyOf(own))) return
  own.enabled = true
  await http.put(address, list)
  deviceStorage.removeItem(keyOf(own))
}
