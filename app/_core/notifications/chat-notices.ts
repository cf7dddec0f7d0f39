import { LocalNotifications } from '@capacitor/local-notifications'
import { openNotification } from './open-notification'

/** The chat gives one notice for each person who writes: a tap opens their room. */
export const followChatNotices = () =>
  LocalNotifications.addListener('localNotificationActionPerformed', ({ notification }) => {
    const { id, title, body, extra } = notification
    if (extra?.type !== 'chat') return
    void LocalNotifications.removeDeliveredNotifications({ notifications: [{ id, title, body }] })
    void openNotification({
      state: 'SOCIAL_MESSAGE_PRIVATE',
      stateParams: { profileId: extra.from },
    })
  })
