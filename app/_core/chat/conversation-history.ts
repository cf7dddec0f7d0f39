/**
 * A conversation outlives a wipe of the chat: the next listing brings back the same record. Its history
 * begins anew, since something may have been said meanwhile, and goes on where it meets what was read.
 */
import { isSameId } from '../kernel/ids'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import { idOf } from './chat-ids'
import type { ChatMessage } from './chat-records'
import type { ChatConversation, Surroundings } from './conversation'
import { complete, hold, removePlaceholder } from './conversation-messages'

const limit = 30

const isStored = ({ token }: ChatMessage) => token !== undefined

export function loadHistory(
  room: ChatConversation,
  chat: Surroundings,
  callback?: (room: ChatConversation) => void,
) {
  if (room.hasHistory && room.pagination.isLast) return callback?.(room)
  const { roomId, messages } = room
  // A file on its way has the time of the phone.
  const { at } = messages.find(isStored) ?? {}
  const request = { at, limit, roomId, uuid: idOf('history', roomId) }

  room.isLoading = chat.requests.history(request, (newestFirst, paging) => {
    const earlier = takeEarlier(room, newestFirst.at(-1))
    if (earlier.length === 0) Object.assign(room.pagination, paging)
    const older = newestFirst.flatMap((message) => hold(room, complete(message, chat)) ?? [])
    settleUnconfirmed(room, [...older, ...messages.filter(isStored)])
    // In one go: every insertion moves all that are held.
    messages.unshift(...earlier, ...older.reverse())
    room.isLoading = false
    room.hasHistory = true
    callback?.(room)
  })
}

export function beginAnew(room: ChatConversation) {
  const stored = room.messages.filter(isStored)
  // After two wipes in a row, something may be missing between what was read before each.
  if (room.earlier.length > 0) forget(room, stored)
  else room.earlier = stored
  room.messages = room.messages.filter((message) => !isStored(message))
  Object.assign(room, { hasHistory: false, isLoading: false })
}

/** Gives nothing when more has been missed than the new page holds. */
function takeEarlier(room: ChatConversation, oldestOfPage?: ChatMessage) {
  const { earlier } = room
  room.earlier = []
  if (earlier.some(({ token }) => token === oldestOfPage?.token)) return earlier
  forget(room, earlier)
  return []
}

/** The history brings them again. */
function forget({ messagesMap }: ChatConversation, messages: ChatMessage[]) {
  for (const { token } of messages) messagesMap.delete(token!)
}

/**
 * A connection is lost a while before anybody knows. What went into it and is not among the messages
 * `since` has never arrived: a text goes back to where it was written.
 */
function settleUnconfirmed(room: ChatConversation, since: ChatMessage[]) {
  // The last one first: each is put before what the field holds.
  for (const sent of room.unconfirmed.splice(0).reverse()) {
    // A service may have cut the blanks at its ends.
    const text = sent.message?.trim()
    const arrived = since.findIndex(
      ({ you, file, message }) =>
        you !== false && (text ? message?.trim() === text : isSameId(file, sent.file)),
    )
    removePlaceholder(room, sent)
    // The same text may have been sent twice, and have arrived once.
    if (arrived >= 0) since.splice(arrived, 1)
    else if (text) room.draft = [sent.message, room.draft].filter(Boolean).join('\n')
    else FeedbackNotifications().error('UNKNOWN_UPLOAD_ERROR')
  }
}
