import { reactive, watch } from 'vue'
import { SETTINGS_CONSTANTS } from '../config/settings-constants'
import type { NotificationSubscription } from '../data/records/notification-subscription'

export interface SubscriptionOption {
  type: NotificationSubscription['type']
  /** The translation key of the switch's label. */
  label: string
  enabled: boolean
}

/** The switches in the user's settings: one for mails, and one for push messages on all of their phones. */
export type SubscriptionOptions = Record<'email' | 'mobile', SubscriptionOption>

/**
 * Creates the switches for mails and push messages. Screens change them in place, and this function remembers
 * which changes are not sent yet.
 */
export function createSwitches() {
  const { email, mobile } = SETTINGS_CONSTANTS.subscriptions
  const options: SubscriptionOptions = reactive({ email: { ...email }, mobile: { ...mobile } })
  const unsentChanges = new Set<SubscriptionOption>()
  for (const option of Object.values(options)) {
    watch(
      () => option.enabled,
      () => unsentChanges.add(option),
      { flush: 'sync' },
    )
  }

  return {
    options,

    /**
     * Sets a switch to the state that the service has stored, unless the user has changed it and the change
     * is not sent yet.
     */
    showStored(option: SubscriptionOption, entry?: NotificationSubscription) {
      if (unsentChanges.has(option)) return
      option.enabled = entry?.enabled ?? true
      unsentChanges.delete(option)
    },

    takeUnsentChanges() {
      const taken = [...unsentChanges]
      unsentChanges.clear()
      return taken
    },
  }
}
