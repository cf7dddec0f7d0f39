import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer } from 'ws'
import { hosts } from '../hosts.ts'
import type { Broker } from './broker.ts'
import { openTextSocket } from './sockjs.ts'

/**
 * The URL of the realtime channel. SockJS, the app's library for it, adds a random server id and session id.
 */
const address = new RegExp(`^${hosts.api}(:\\d+)?/social/ws/[^/]+/[^/]+/websocket$`)

export function createChannel(broker: Broker) {
  const sockets = new WebSocketServer({ noServer: true })
  return {
    upgrade(request: IncomingMessage, socket: Duplex, head: Buffer) {
      const isOurs = address.test(`${request.headers.host}${request.url}`)
      if (isOurs) {
        sockets.handleUpgrade(request, socket, head, (accepted) =>
          broker.accept(openTextSocket(accepted)),
        )
      }
      return isOurs
    },
  }
}
