import { service } from '../kernel/service'
import { FeedbackNotifications } from './feedback-notifications/feedback-notifications'

const duration = 10_000

/**
 * Shows toasts. The texts must be translated already. Each promise resolves as soon as its toast is
 * shown.
 */
export const AppToast = service('AppToast', () => {
  const showing = (type: 'success' | 'info') => async (title: string, message?: string) =>
    FeedbackNotifications().show(type, message ? `${title}\n${message}` : title, duration)

  return {
    /** Shows a toast that confirms an action of the user. */
    show: showing('success'),
    /** Shows a toast that explains why an action is not possible. */
    explain: showing('info'),
  }
})
