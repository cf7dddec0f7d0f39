import { hosts } from '../hosts.ts'
import type { Platform } from '../platform.ts'
import type { Person } from '../records/people.ts'
import { conversations, history, messages } from './chat.ts'
import type { Connection } from './connection.ts'

export type Body = Record<string, unknown>

/** The sender of a message to the broker, and the connection on which it arrived. */
export interface MessageContext {
  platform: Platform
  connection: Connection
  sender: Person
}

/**
 * The functions that process the messages of an app, by destination. They throw an error code if a message is
 * invalid.
 */
const destinations: Record<string, (body: Body, context: MessageContext) => void> = {
  '/app/context'({ context, contextId }) {
    if (typeof context !== 'string' || !Array.isArray(contextId)) throw new Error('BAD_REQUEST')
  },
  '/app/chat_conversations': conversations,
  '/app/chat_history': history,
  '/app/chat_messages': messages,
}

/**
 * Records a message of an app in `platform.requests`, where tests find it. Returns the function that
 * processes it.
 */
export function acceptMessage(
  platform: Platform,
  destination: string,
  headers: Record<string, string>,
  text: string,
) {
  const answer = destinations[destination]
  if (!answer) throw new Error('DESTINATION_NOT_FOUND')
  const body = JSON.parse(text)
  platform.requests.push({
    method: 'SEND',
    host: hosts.api,
    path: destination,
    query: new URLSearchParams(),
    headers: Object.fromEntries(
      Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value]),
    ),
    body,
  })
  if (typeof body.uuid !== 'string') throw new Error('BAD_REQUEST')
  return (context: MessageContext) => answer(body, context)
}
