import { watch } from 'vue'
import { CONFIG } from '../config/config'
import type { NotificationSubscription as Entry } from '../data/records/notification-subscription'
import { AppPushNotifications } from '../device/app-push-notifications'
import { Connection } from '../device/connection'
import { joinAddress } from '../http/address'
import { http } from '../http/client'
import { aList } from '../http/expectations'
import { deviceStorage } from '../kernel/storage'
import { SubscriptionList } from './subscription-list'

const address = joinAddress(CONFIG.api.notification, 'settings')

/** The service cannot tell an entry that rests from one that its user wants off: the phone can. */
const keyOf = ({ token }: Entry) => `push-entry-rests-${token}`

export const entryOfPhone = (list: Entry[], phoneId?: string) =>
  list.findLast(({ type, uuid }) => type === 'ANDROID' && uuid === phoneId)

let resting: Promise<unknown> | undefined

/**
 * Switches off the entry of this phone for a user who has left, with a header of theirs. Off line that
 * waits for the connection, which the next user needs too. The header is never stored.
 */
export function restEntry(readHeader: () => Promise<string>) {
  resting = Promise.all([resting, switchOff(readHeader).catch(() => undefined)])
}

/** Who comes back at once must find their entry as the log-out has left it. */
export const untilRested = () => resting

async function switchOff(readHeader: () => Promise<string>) {
  const ids = await AppPushNotifications().getIds()
  if (!ids) return
  const { isOnline } = Connection()
  if (!isOnline()) await new Promise((resolve) => watch(isOnline, resolve, { once: true }))

  const headers = { Authorization: await readHeader() }
  const asThem = { hasAuthentication: false, headers, ignoreHttpQueue: true }
  // Read anew: all of it is written back, and they may have chosen otherwise on another phone.
  const { data } = await http.get(address, { ...asThem, expects: aList<Entry>('type') })
  const list = data.filter(({ appId }) => appId === SubscriptionList().getAppId())
  const own = entryOfPhone(list, ids.userId)
  if (!own?.enabled) return
  deviceStorage.setItem(keyOf(own), 'true')
  own.enabled = false
  await http.put(address, list, asThem)
}

/** They are back. */
export async function wakeEntry(own: Entry | undefined, list: Entry[]) {
  if (!own || !deviceStorage.getItem(keyOf(own))) return
  own.enabled = true
  await http.put(address, list)
  deviceStorage.removeItem(keyOf(own))
}
