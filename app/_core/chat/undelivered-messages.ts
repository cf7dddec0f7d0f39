import type { Lifetime } from '../kernel/lifetime'
import { pause } from '../kernel/pause'
import { FeedbackNotifications } from '../ui/feedback-notifications/feedback-notifications'
import type { ChatConversation } from './conversation'
import { restoreUndeliveredTexts } from './conversation-history'
import { removePlaceholder } from './conversation-messages'

/**
 * The time in which the broker may still store a message that it received before the connection was lost, in
 * milliseconds.
 */
const storingTime = 10_000

/**
 * The number of times that the chat tries to recover a message. It is limited, because the broker may close the
 * connection in response.
 */
const maxRecoveries = 3

/**
 * Recovers the messages of a room that were lost with the connection. Loading the history puts texts back into the
 * draft. The messages of uploaded files are sent again. `listing` ends when the chat is reloaded once more.
 */
export async function recoverMessages(room: ChatConversation, listing: Lifetime) {
  if (room.unconfirmed.length === 0) return
  await pause(storingTime)
  if (listing.isOver) return
  for (const sent of room.unconfirmed) sent.recoveries = (sent.recoveries ?? 0) + 1
  if (room.unconfirmed.some(({ recoveries }) => recoveries! > maxRecoveries)) return giveUp(room)
  while (!isHistoryComplete(room)) {
    // If the room is open, it may be loading its history already.
    if (!room.isLoading) room.history()
    await pause(1000)
    if (listing.isOver) return
  }
  for (const sent of room.unconfirmed.splice(0)) {
    const { at, file, fileType } = sent
    if (!room.publish({ at, file, fileType }, undefined, sent)) room.unconfirmed.push(sent)
  }
}

/** Returns whether the loaded messages include all unconfirmed ones that were delivered. */
function isHistoryComplete({ hasHistory, pagination, unconfirmed, messagesMap }: ChatConversation) {
  return (
    hasHistory && (pagination.isLast || unconfirmed.every(({ after }) => messagesMap.has(after!)))
  )
}

/** Treats the unconfirmed messages of a room as undelivered, without knowing whether they have arrived. */
function giveUp(room: ChatConversation) {
  restoreUndeliveredTexts(room, [])
  for (const sent of [...room.unconfirmed]) {
    removePlaceholder(room, sent)
    FeedbackNotifications().error('UNKNOWN_UPLOAD_ERROR')
  }
}
