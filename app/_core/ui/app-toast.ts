import { service } from '../kernel/service'
import { FeedbackNotifications } from './feedback-notifications/feedback-notifications'

const duration = 10_000

/** Texts come translated. Each call ends as soon as its toast shows. */
export const AppToast = service('AppToast', () => {
  const showing = (type: 'success' | 'info') => async (title: string, message?: string) =>
    FeedbackNotifications().show(type, message ? `${title}\n${message}` : title, duration)

  return {
    /** Confirms what the user did. */
    show: showing('success'),
    /** Says why it cannot be done. */
    explain: showing('info'),
  }
})
