import { hosts } from '../hosts.ts'
import type { Platform } from '../platform.ts'

/** What a message to a destination must hold; the client waits for no reply to these. */
const isSound: Record<string, (body: Record<string, unknown>) => boolean> = {
  '/app/context': ({ context, contextId, uuid }) =>
    typeof context === 'string' && Array.isArray(contextId) && typeof uuid === 'string',
}

export function acceptMessage(
  platform: Platform,
  destination: string,
  headers: Record<string, string>,
  text: string,
) {
  const check = isSound[destination]
  if (!check) throw new Error('DESTINATION_NOT_FOUND')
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
  if (!check(body)) throw new Error('BAD_REQUEST')
}
