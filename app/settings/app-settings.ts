/** What the notification service calls the two ways to a user. */
export const APP_SETTINGS = {
  notification: { type: { mobile: 'ANDROID', email: 'EMAIL' } },
} as const
