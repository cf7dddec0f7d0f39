import type { IMessage } from '@stomp/stompjs'
import { formatPagination, type Pagination } from '../http/pagination'
import type { BrokerConnection } from '../realtime/broker-connection'
import type { BrokerLog } from '../realtime/broker-log'
import { IO_CONSTANTS } from '../realtime/io-constants'
import type { StoredMessage } from './chat-records'
import { aConversation, aListOf, aStoredMessage } from './read-frames'

const { headers, topics } = IO_CONSTANTS

type Request = { uuid: string } & Record<string, unknown>
type Paging = Partial<Pagination>

/** The chat's requests to the broker. Replies are matched to their requests by `uuid`. */
export function createChatRequests(connection: BrokerConnection, log: BrokerLog) {
  function topic<Reply>(
    name: 'chatConversations' | 'chatHistory' | 'chatMessages',
    marker: string,
    read: (body: unknown) => Reply | undefined,
  ) {
    type OnReply = (reply: Reply, paging: Paging) => void
    const pending = new Map<string, { onReply: OnReply; onReplyLost?: () => void }>()

    return {
      /** Sends a request. Returns false, and never calls back, if there is no connection. */
      ask(request: Request, onReply: OnReply, onReplyLost?: () => void) {
        const isSent = connection.send(topics.publish[name], request)
        if (isSent) pending.set(request.uuid, { onReply, onReplyLost })
        return isSent
      },

      /**
       * Subscribes to the replies and messages of the broker. Calls `onFrame` for each, after the
       * `onReply` of the request to which it belongs.
       */
      subscribe(onFrame?: (reply: Reply) => void) {
        connection.subscribe(topics.subscribe[name], (body, frame) => {
          log.entry(marker, frame)
          const reply = read(body)
          if (!reply) return
          const uuid = frame.headers[headers.uuid] ?? ''
          const request = pending.get(uuid)
          // Delete the request before `onReply`, which may request the next page with the same id.
          pending.delete(uuid)
          request?.onReply(reply, pagingOf(frame))
          onFrame?.(reply)
        })
      },

      dropPending() {
        for (const { onReplyLost } of pending.values()) onReplyLost?.()
        pending.clear()
      },
    }
  }

  const conversations = topic('chatConversations', 'CHAT ON CONVERSATIONS', aListOf(aConversation))
  const history = topic('chatHistory', 'CHAT ON HISTORY', aListOf(aStoredMessage))
  const messages = topic('chatMessages', 'CHAT ON MESSAGES', aStoredMessage)

  return {
    conversations: conversations.ask,
    history: history.ask,
    message: messages.ask,

    subscribe(onMessage: (message: StoredMessage) => void) {
      conversations.subscribe()
      history.subscribe()
      messages.subscribe(onMessage)
    },

    /** Drops all pending requests. Their replies will be ignored. */
    dropPending() {
      for (const { dropPending } of [conversations, history, messages]) dropPending()
    },
  }
}

export type ChatRequests = ReturnType<typeof createChatRequests>

/** Reads the paging of a reply. A reply without it counts as the last page. */
function pagingOf(frame: IMessage): Paging {
  const header = frame.headers[headers.pagination]
  return header ? formatPagination(header) : { isLast: true }
}
