import { translate } from '../../i18n/translate'
import { announce } from '../../kernel/events'
import { service } from '../../kernel/service'
import { bannerTime, FeedbackNotifications } from './feedback-notifications'

let notificationApiPermission = false

export const hasApi = () => 'Notification' in window

/**
 * Asks for the permission to show system notifications. `SystemNotifications` reads the answer at its
 * first use and ignores a later one.
 */
export async function requestPermission() {
  if (!hasApi()) return
  notificationApiPermission =
    Notification.permission === 'granted' || (await Notification.requestPermission()) === 'granted'
}

/**
 * Shows a banner, or a system notification if the app does not have the focus. Without the user's
 * permission it shows neither.
 */
export const SystemNotifications = service('SystemNotifications', () => {
  const mayNotify = notificationApiPermission

  return {
    /**
     * Shows a notification. `message` is a translation key, and `image` the URL of a picture or an empty
     * string.
     */
    generic(message: string, image: string) {
      if (typeof message !== 'string' || typeof image !== 'string') {
        console.error('"Generic" Notification ERROR: Missing params "message" and/or "image".')
      } else if (mayNotify && document.hasFocus()) {
        FeedbackNotifications().show('primary', message, bannerTime, image)
      } else if (mayNotify) notify(message, image)
    },
  }
})

function notify(message: string, icon: string) {
  const notification = new Notification(translate(message), {
    tag: `notificationId_${Date.now()}`,
    icon,
  })
  setTimeout(() => notification.close(), bannerTime)
  announce('event:notification:show')
}
