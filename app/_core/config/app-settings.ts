/** What the service of notification settings calls the ways on which a user is reached. */
export const APP_SETTINGS = {
  notification: { type: { mobile: 'ANDROID', email: 'EMAIL' } },
} as const
