import type { NotificationSubscription } from '../../app/_core/data/records/notification-subscription.ts'

const ofTomas = { profileId: 42, appId: 'cavora-hub-instance-7' }

/**
 * Where people receive notifications. Tomas has two email addresses and two phones in this hub's app, and an
 * email address in another app.
 */
export const subscriptions: NotificationSubscription[] = [
  { ...ofTomas, token: 'mail-1', type: 'EMAIL', enabled: false, emailFrequency: 'WEEK' },
  { ...ofTomas, token: 'mail-2', type: 'EMAIL', enabled: true, emailFrequency: 'ONLINE' },
  { ...ofTomas, token: 'phone-1', type: 'ANDROID', enabled: false, uuid: 'ward-phone' },
  { ...ofTomas, token: 'phone-2', type: 'ANDROID', enabled: true, uuid: 'own-phone' },
  { ...ofTomas, token: 'mail-3', type: 'EMAIL', enabled: true, appId: 'cavora-hub-instance-3' },
]
