import { App } from '@capacitor/app'
import { LocalNotifications } from '@capacitor/local-notifications'

/** Who comes back to the app sees for themselves what its notices told of. */
export const clearNoticesOnResume = () =>
  App.addListener('resume', () =>
    LocalNotifications.removeAllDeliveredNotifications().catch(() => undefined),
  )
