import { service } from '../kernel/service'

/** Short banners at the top of the screen; each takes a translation key. */
export const FeedbackNotifications = service('FeedbackNotifications', () => ({
  success: (_message: string) => {},
  error: (_message: string) => {},
  warning: (_message: string) => {},
  info: (_message: string) => {},
}))
