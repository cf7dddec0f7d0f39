import { FrameImpl, type StompHeaders } from '@stomp/stompjs'
import type { Person } from '../records/people.ts'
import type { Line } from './sockjs.ts'

/** One client of the broker. A member's app has two: the channel and the chat. */
export interface Connection {
  line: Line
  /** Whose it is, once its CONNECT has been accepted. */
  person?: Person
  /** Destinations by subscription id. */
  subscriptions: Map<string, string>
}

export function send({ line }: Connection, command: string, headers: StompHeaders, body?: string) {
  line.send(String(FrameImpl.marshall({ command, headers, body, escapeHeaderValues: true })))
}

/** Tells how many of its subscriptions that reached. */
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
