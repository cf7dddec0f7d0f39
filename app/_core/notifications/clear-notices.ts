import { App } from '@capacitor/app'
import { LocalNotifications } from '@capacitor/local-notifications'

/** Removes the app's notifications from the phone when the user returns to the app. */
export const clearNoticesOnResume = () =>
  App.addListener('resume', () =>
    LocalNotifications.removeAllDeliveredNotifications().catch(() => undefined),
  )
