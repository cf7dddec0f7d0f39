/** The notification service's names for push notifications and e-mails. */
export const APP_SETTINGS = {
  notification: { type: { mobile: 'ANDROID', email: 'EMAIL' } },
} as const
