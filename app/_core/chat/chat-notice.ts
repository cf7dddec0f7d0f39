import type { LocalNotificationSchema } from '@capacitor/local-notifications'
import { avatarAddress } from '../http/file-address'
import { translate } from '../i18n/translate'
import { type ChatMessage, personId } from './chat-records'

type Shown = Pick<LocalNotificationSchema, 'id' | 'body'>

/**
 * Builds the phone's notification for a chat message. Each sender has only one notification: if it is
 * among those that are `shown`, the message is appended to it.
 */
export function buildChatNotice(message: ChatMessage, shown: Shown[]): LocalNotificationSchema {
  const from = Number(personId(message.from))
  const before = shown.find(({ id }) => id === from)?.body
  const text = message.message || translate('CHAT.NOTIFICATION.RECEIVED_MESSAGE')
  return {
    id: from,
    title: translate('PARTICIPANT'),
    body: before ? `${before}\n${text}` : text,
    smallIcon: 'res://ic_chat',
    largeIcon: avatarAddress(from, {}),
    group: 'chat',
    summaryText: translate('CHAT.NOTIFICATION.RECEIVED_SOME_MESSAGES'),
    extra: { type: 'chat', from },
  }
}
