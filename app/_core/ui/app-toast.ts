import { service } from '../kernel/service'
import { FeedbackNotifications } from './feedback-notifications/feedback-notifications'

const duration = 10_000

/** Confirms what the user did. Texts come translated. */
export const AppToast = service('AppToast', () => ({
  /** Ends as soon as the toast shows. */
  async show(title: string, message?: string) {
    FeedbackNotifications().show('success', message ? `${title}\n${message}` : title, duration)
  },
}))
