import { CONFIG } from '../config/config'
import type { NotificationSubscription as Entry } from '../data/records/notification-subscription'
import { joinAddress } from '../http/address'
import { http } from '../http/client'
import { deviceStorage } from '../kernel/storage'

const address = joinAddress(CONFIG.api.notification, 'settings')

/** The service cannot tell an entry that rests from one that its user wants off: the phone can. */
const keyOf = ({ token }: Entry) => `push-entry-rests-${token}`

/** Switches off the entry of this phone for a user who has left, with the header that they had. */
export async function restEntry(own: Entry | undefined, list: Entry[], Authorization: string) {
  if (!own?.token || !own.enabled) return
  deviceStorage.setItem(keyOf(own), 'true')
  own.enabled = false
  await http.put(address, list, {
    hasAuthentication: false,
    headers: { Authorization },
    ignoreHttpQueue: true,
  })
}

/** They are back. */
export async function wakeEntry(own: Entry | undefined, list: Entry[]) {
  if (!own || !deviceStorage.getItem(keyOf(own))) return
  own.enabled = true
  await http.put(address, list)
  deviceStorage.removeItem(keyOf(own))
}
