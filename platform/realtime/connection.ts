import { FrameImpl, type StompHeaders } from '@stomp/stompjs'
import type { Person } from '../records/people.ts'
import type { Line } from './sockjs.ts'

/** A client of the broker. The app of a member opens two: one for notifications and one for the chat. */
export interface Connection {
  line: Line
  /** The signed-in person. Undefined until the CONNECT frame has been accepted. */
  person?: Person
  /** The destinations that the client has subscribed to, by subscription id. */
  subscriptions: Map<string, string>
}

export function send({ line }: Connection, command: string, headers: StompHeaders, body?: string) {
  line.send(String(FrameImpl.marshall({ command, headers, body, escapeHeaderValues: true })))
}

/** Sends a message to the connection's subscriptions to a destination. Returns their number. */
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
