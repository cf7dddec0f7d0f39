import { reactive } from 'vue'
import { isSameId } from '../kernel/ids'
import { newId } from './chat-ids'
import { type ChatMessage, personId, type StoredMessage } from './chat-records'
import type { ChatConversation, ChatDependencies } from './conversation'

/**
 * Sets `you`, which marks the user's own messages, unless the broker has set it or the profile is not
 * loaded yet.
 */
export function markOwnMessage<M extends ChatMessage>(
  message: M,
  chat: Pick<ChatDependencies, 'user'>,
) {
  const user = chat.user()
  if (user) message.you ??= isSameId(user.id, personId(message.from))
  return message
}

/** Returns the message if it is new to the room. Otherwise updates the known one and returns undefined. */
export function addOrUpdateMessage(room: ChatConversation, message: StoredMessage) {
  const known = room.messagesMap.get(message.token)
  if (known) return void Object.assign(known, message)
  // The placeholder of an uploaded file is still listed if the reply of the broker was lost or is late.
  const placeholder =
    message.file &&
    room.messages.find(({ token, file }) => token === undefined && isSameId(file, message.file))
  if (placeholder) removePlaceholder(room, placeholder)
  const added = reactive(message)
  room.messagesMap.set(message.token, added)
  return added
}

export function publishMessage(
  room: ChatConversation,
  chat: ChatDependencies,
  fields: ChatMessage,
  callback?: (message: ChatMessage) => void,
  placeholder?: ChatMessage,
) {
  const uuid = placeholder?.uuid ?? newId('message')
  const sent = placeholder ?? { ...fields, uuid, you: true, at: new Date().toISOString() }
  const isSent = chat.requests.message(
    { roomId: room.roomId, uuid, ...fields },
    (stored) => {
      stored.you ??= true
      // Keep the `uuid` of the sent message. Views use it as key, so the message stays in the same row.
      stored.uuid = uuid
      room.sending.delete(uuid)
      room.update(stored, placeholder)
      if (!placeholder) callback?.(room.messagesMap.get(stored.token)!)
    },
    // If the reply is lost, the message may not have been delivered. But a text that is no longer in `sending`,
    // or a file that is no longer in `messagesMap`, was delivered: the broker has announced it as a new message.
    () => (room.messagesMap.has(uuid) || room.sending.has(uuid)) && room.unconfirmed.push(sent),
  )
  if (isSent && placeholder) callback?.(placeholder)
  if (isSent && !placeholder) room.sending.set(uuid, sent)
  return isSent
}

export function mergeMessage(
  room: ChatConversation,
  chat: ChatDependencies,
  message: StoredMessage,
  placeholder?: ChatMessage,
) {
  markOwnMessage(message, chat)
  if (placeholder && !room.messagesMap.has(message.token)) {
    room.messagesMap.set(message.token, Object.assign(placeholder, message))
    room.lastMessage = placeholder
    return
  }
  const added = addOrUpdateMessage(room, message)
  if (!added) return
  room.messages.push(added)
  room.lastMessage = added
  if (!added.you || added.uuid) return
  // The broker may announce a text to all of the user's devices before it replies to the device that sent
  // it. Don't list the text as being sent any more.
  const text = added.message?.trim()
  const same = [...room.sending.values()].find(({ message }) => message?.trim() === text)
  if (same) room.sending.delete(same.uuid!)
}

export function removePlaceholder(room: ChatConversation, placeholder: ChatMessage) {
  const place = room.messages.indexOf(placeholder)
  if (place >= 0) room.messages.splice(place, 1)
  room.messagesMap.delete(placeholder.uuid!)
  room.uploads.delete(placeholder.uuid!)
  room.sending.delete(placeholder.uuid!)
  room.unconfirmed = room.unconfirmed.filter(({ uuid }) => uuid !== placeholder.uuid)
}
