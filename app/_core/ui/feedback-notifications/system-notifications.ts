import { translate } from '../../i18n/translate'
import { announce } from '../../kernel/events'
import { service } from '../../kernel/service'
import { bannerTime, FeedbackNotifications } from './feedback-notifications'

let notificationApiPermission = false

export const hasApi = () => 'Notification' in window

/** It counts only when it is answered before `SystemNotifications` is first used. */
export async function requestPermission() {
  if (!hasApi()) return
  notificationApiPermission =
    Notification.permission === 'granted' || (await Notification.requestPermission()) === 'granted'
}

/** Banners that also reach a user who looks elsewhere. Without their permission there are none. */
export const SystemNotifications = service('SystemNotifications', () => {
  const mayNotify = notificationApiPermission

  return {
    /** Takes a translation key, and the address of a picture or an empty text. */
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
