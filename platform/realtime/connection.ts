import { FrameImpl, type StompHeaders } from '@stomp/stompjs'
import type { Person } from '../records/people.ts'
import type { TextSocket } from './sockjs.ts'

/**
 * A connection of an app to the message broker. The app of a member opens two: one for notifications and one
 * for the chat.
 */
export interface Connection {
  socket: TextSocket
  /**
   * The person who is signed in on this connection. Undefined until the broker has accepted the CONNECT
   * frame.
   */
  person?: Person
  /** The topics to which the app has subscribed on this connection, by subscription id. */
  subscriptions: Map<string, string>
}

export function send(
  { socket }: Connection,
  command: string,
  headers: StompHeaders,
  body?: string,
) {
  socket.send(String(FrameImpl.marshall({ command, headers, body, escapeHeaderValues: true })))
}

/**
 * Sends a message to each subscription that a connection has to the destination. Returns the number of these
 * subscriptions.
 */
export function sendMessage(
  connection: Connection,
  destination: string,
  body: string,
  headers: StompHeaders = {},
) {
  const reached = [...connection.subscriptions].filter(([, topic]) => topic === destination)
  for (const [subscription] of reached) {
    const own = { destination, subscription, 'message-id': crypto.randomUUID() }
    send(connection, 'MESSAGE', { ...own, ...headers }, body)
  }
  return reached.length
}
