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

/** What the chat can ask the broker. A reply finds its way back by the `uuid` of its request. */
export function createChatRequests(connection: BrokerConnection, log: BrokerLog) {
  function topic<Reply>(
    name: 'chatConversations' | 'chatHistory' | 'chatMessages',
    marker: string,
    read: (body: unknown) => Reply | undefined,
  ) {
    type OnReply = (reply: Reply, paging: Paging) => void
    const asked = new Map<string, { onReply: OnReply; onForgotten?: () => void }>()

    return {
      /** Tells whether there was a connection to ask on. */
      ask(request: Request, onReply: OnReply, onForgotten?: () => void) {
        const isSent = connection.send(topics.publish[name], request)
        if (isSent) asked.set(request.uuid, { onReply, onForgotten })
        return isSent
      },

      /** `onFrame` hears every frame, after whoever has asked for it. */
      subscribe(onFrame?: (reply: Reply) => void) {
        connection.subscribe(topics.subscribe[name], (body, frame) => {
          log.entry(marker, frame)
          const reply = read(body)
          if (!reply) return
          const uuid = frame.headers[headers.uuid] ?? ''
          const question = asked.get(uuid)
          // First, since the next page is asked for under the same id.
          asked.delete(uuid)
          question?.onReply(reply, pagingOf(frame))
          onFrame?.(reply)
        })
      },

      forget() {
        for (const { onForgotten } of asked.values()) onForgotten?.()
        asked.clear()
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

    /** Replies to what was asked until now are dropped. */
    forget() {
      for (const { forget } of [conversations, history, messages]) forget()
    },
  }
}

export type ChatRequests = ReturnType<typeof createChatRequests>

/** A reply that tells nothing of pages is the last one. */
function pagingOf(frame: IMessage): Paging {
  const header = frame.headers[headers.pagination]
  return header ? formatPagination(header) : { isLast: true }
}
