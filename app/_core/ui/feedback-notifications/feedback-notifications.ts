import { shallowReactive } from 'vue'
import { announce } from '../../kernel/events'
import { service } from '../../kernel/service'

declare module '../../kernel/events' {
  interface AppEvents {
    'event:notification:show': void
    'event:notification:close': void
  }
}

/** How long a banner is shown by default, in ms. */
export const bannerTime = 2500

const icons = {
  danger: 'fa fa-fw fa-exclamation-circle',
  info: 'fa fa-fw fa-info-circle',
  primary: 'fa fa-fw fa-info-circle',
  success: 'fa fa-fw fa-check-circle',
  warning: 'fa fa-fw fa-exclamation-triangle',
}

export interface FeedbackNotification {
  id: number
  type: keyof typeof icons
  /** The icon of the banner: the CSS classes of an icon, or the URL of a picture. */
  icon: string
  isIconUrl: boolean
  /** The text of the banner, or its translation key. The text may contain HTML. */
  body: string
}

/** Shows short banners at the top of the screen. The functions take a text or its translation key. */
export const FeedbackNotifications = service('FeedbackNotifications', () => {
  const notifications = shallowReactive<FeedbackNotification[]>([])
  let lastId = 0

  function show(
    type: FeedbackNotification['type'],
    body: string,
    duration = bannerTime,
    picture?: string,
  ) {
    const notification = {
      id: ++lastId,
      type,
      icon: picture || icons[type],
      isIconUrl: Boolean(picture),
      body,
    }
    notifications.push(notification)
    setTimeout(() => close(notification), duration)
    announce('event:notification:show')
  }

  function close(notification: FeedbackNotification) {
    const index = notifications.indexOf(notification)
    if (index < 0) return
    notifications.splice(index, 1)
    announce('event:notification:close')
  }

  /**
   * Returns a function that shows a banner. Without a message it only logs an error: the message is often
   * an error code from a service, which may be missing.
   */
  const showing = (name: string, type: FeedbackNotification['type']) => (message: string) => {
    if (typeof message === 'string') show(type, message)
    else console.error(`"${name}" Notification ERROR: Missing param "message".`)
  }

  return {
    notifications,
    show,
    close,
    success: showing('Success', 'success'),
    error: showing('Error', 'danger'),
    warning: showing('Warning', 'warning'),
    info: showing('Info', 'info'),
  }
})
