import { reactive } from 'vue'
import { APP } from '../config/app'
import { CONFIG } from '../config/config'
import { DATA_PRELOAD } from '../config/data-preload'
import type { NotificationSubscription } from '../data/records/notification-subscription'
import { OrvaneNotifications } from '../data/small-services'
import { listen } from '../kernel/events'
import { Authentication } from '../session/authentication'
import { userService } from '../session/session-lifetime'
import { describePhone } from './describe-phone'
import { restEntry, wakeEntry } from './resting-entry'

type Type = NotificationSubscription['type']

export interface SubscriptionSettings {
  /** One switch for mails, and one for push messages on all phones of the user. */
  options: Record<'email' | 'mobile', SubscriptionOption>
  list: NotificationSubscription[]
}

interface SubscriptionOption {
  type: Type
  /** A translation key. */
  label: string
  enabled: boolean
}

/** This build among the apps whose users hear of news. */
const appId = DATA_PRELOAD.COURSE_APP
  ? `cavora-instance-${DATA_PRELOAD.course?.id}`
  : `cavora-hub-instance-${DATA_PRELOAD.hub.id}`

const newSubscription = (type: Type, enabled: boolean): NotificationSubscription => ({
  type,
  enabled,
  appId,
  appVersion: APP.version,
  appBuildNumber: APP.buildNumber,
  client: CONFIG.authentication.clientId,
  profileId: null,
  token: null,
})

const newOption = (type: Type, name: string): SubscriptionOption => ({
  type,
  label: `SETTINGS.PREFERENCES.SUBSCRIPTIONS.${name}.LABEL`,
  enabled: true,
})

/** By which ways the user wants to hear of news in this app. */
export const SettingsSubscriptions = userService('SettingsSubscriptions', () => {
  const options = reactive({
    email: newOption('EMAIL', 'EMAIL'),
    mobile: newOption('ANDROID', 'MOBILE'),
  })
  // Only those of phones have a `uuid`.
  const place = () => OrvaneNotifications().all('settings').identifiedBy('type')
  const readEntries = async () =>
    (await place().getList<NotificationSubscription>()).filter((entry) => entry.appId === appId)

  let reading: Promise<SubscriptionSettings> | undefined
  let phoneId: string | undefined
  /** How the switch for phones stood when it was last read or stored. */
  let wasMobileEnabled = true
  const ownEntry = (list: NotificationSubscription[]) =>
    list.findLast(({ type, uuid }) => type === 'ANDROID' && uuid === phoneId)

  // The next one on this phone gets the same id at the push service, and with it these messages.
  listen('authentication:before:logged:out', () => {
    const header = Authentication().getHeader()!
    void reading?.then(({ list }) => restEntry(ownEntry(list), list, header)).catch(() => undefined)
  })

  async function read() {
    const list = await readEntries()
    const phone = await describePhone()
    phoneId = phone?.uuid
    await wakeEntry(ownEntry(list), list)

    const mails = list.filter(({ type }) => type === 'EMAIL')
    options.email.enabled = mails.at(-1)?.enabled ?? true
    if (mails.length === 0) {
      list.push({ ...newSubscription('EMAIL', options.email.enabled), emailFrequency: 'ONLINE' })
    }
    const phones = list.filter(({ type }) => type === 'ANDROID')
    const known = ownEntry(list)
    options.mobile.enabled = (known ?? phones.at(-1))?.enabled ?? true
    wasMobileEnabled = options.mobile.enabled
    if (phone && !known) {
      list.push({ ...newSubscription('ANDROID', options.mobile.enabled), ...phone })
    }
    return { options, list }
  }

  function keep(current: Promise<SubscriptionSettings>) {
    reading = current
    // What has failed is asked for again.
    current.catch(() => reading === current && (reading = undefined))
    return current
  }

  /**
   * Read once, or anew. Ways that the service does not know yet are there without a token. Rejects when
   * the service fails: an empty list, written back, would undo what the user chose.
   */
  const list = (isFresh = false) => (!isFresh && reading) || keep(read())

  return {
    list,

    /** Stores how the switches stand. */
    async update() {
      const { list: entries } = await list()
      const { email, mobile } = options
      const isMobileEnabled = mobile.enabled
      // Phones on which the user has logged out stay off, unless the switch itself was moved.
      for (const { type, enabled } of isMobileEnabled === wasMobileEnabled
        ? [email]
        : [email, mobile]) {
        for (const entry of entries) if (entry.type === type) entry.enabled = enabled
      }
      await place().put(entries)
      wasMobileEnabled = isMobileEnabled
      // New ones have tokens now: sent without them, they would be new again.
      if (entries.some(({ token }) => !token)) {
        void keep(readEntries().then((list) => ({ options, list })))
      }
    },
  }
})
