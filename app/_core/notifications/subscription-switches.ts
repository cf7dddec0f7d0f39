import { reactive, watch } from 'vue'
import { SETTINGS_CONSTANTS } from '../config/settings-constants'
import type { NotificationSubscription } from '../data/records/notification-subscription'

export interface SubscriptionOption {
  type: NotificationSubscription['type']
  /** A translation key. */
  label: string
  enabled: boolean
}

/** One for mails, and one for push messages on all phones of the user. */
export type SubscriptionOptions = Record<'email' | 'mobile', SubscriptionOption>

/** The switches, which screens move in place, and which of them have not been sent since. */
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

    /** A read does not undo a choice that waits to be sent. */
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
