import { reactive, watch } from 'vue'
import { SETTINGS_CONSTANTS } from '../config/settings-constants'
import type { NotificationSubscription } from '../data/records/notification-subscription'

export interface SubscriptionOption {
  type: NotificationSubscription['type']
  /** A translation key. */
  label: string
  enabled: boolean
}

/** One switch for mails, and one for push messages on all of the user's phones. */
export type SubscriptionOptions = Record<'email' | 'mobile', SubscriptionOption>

/** Creates the switches, which screens change in place, and remembers which changes are not sent yet. */
export function createSwitches() {
  const { email, mobile } = SETTINGS_CONSTANTS.subscriptions
  const options: SubscriptionOptions = reactive({ email: { ...email }, mobile: { ...mobile } })
  const moved = new Set<SubscriptionOption>()
  for (const option of Object.values(options)) {
    watch(
      () => option.enabled,
      () => moved.add(option),
      { flush: 'sync' },
    )
  }

  return {
    options,

    /** Shows the stored state, unless the switch has a change that is not sent yet. */
    showStored(option: SubscriptionOption, entry?: NotificationSubscription) {
      if (moved.has(option)) return
      option.enabled = entry?.enabled ?? true
      moved.delete(option)
    },

    takeMoved() {
      const taken = [...moved]
      moved.clear()
      return taken
    },
  }
}
