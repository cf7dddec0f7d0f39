import { LocalNotifications } from '@capacitor/local-notifications'
import { openNotification } from './open-notification'

/** Opens the sender's room when a chat notification is tapped. Nothing creates such notifications yet. */
export const openChatNoticeOnTap = () =>
  LocalNotifications.addListener('localNotificationActionPerformed', ({ notification }) => {
    const { id, title, body, extra } = notification
    if (extra?.type !== 'chat') return
    void LocalNotifications.removeDeliveredNotifications({ notifications: [{ id, title, body }] })
    void openNotification({
      state: 'SOCIAL_MESSAGE_PRIVATE',
      stateParams: { profileId: extra.from },
    })
  })
