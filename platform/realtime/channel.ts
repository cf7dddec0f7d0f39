import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { WebSocketServer } from 'ws'
import { hosts } from '../hosts.ts'
import type { Platform, SystemNotification } from '../platform.ts'
import { createBroker } from './broker.ts'
import { openLine } from './sockjs.ts'

/** The server and session that SockJS puts into the address are of its own making. */
const address = new RegExp(`^${hosts.api}(:\\d+)?/social/ws/[^/]+/[^/]+/websocket$`)

export function createChannel(platform: Platform) {
  const sockets = new WebSocketServer({ noServer: true })
  const broker = createBroker(platform)
  return {
    upgrade(request: IncomingMessage, socket: Duplex, head: Buffer) {
      const isOurs = address.test(`${request.headers.host}${request.url}`)
      if (isOurs) {
        sockets.handleUpgrade(request, socket, head, (accepted) =>
          broker.accept(openLine(accepted)),
        )
      }
      return isOurs
    },
    push: (notification: SystemNotification) =>
      broker.deliver('/user/topic/notifications', notification),
    close: broker.close,
  }
}
