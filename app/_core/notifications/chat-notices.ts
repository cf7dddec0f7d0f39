import { LocalNotifications } from '@capacitor/local-notifications'
import { openNotification } from './open-notification'

/** A tap on a notice of the chat opens the room of who wrote. Nothing makes such notices yet. */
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
