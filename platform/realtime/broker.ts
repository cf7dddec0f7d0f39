import { FrameImpl, Parser, type StompHeaders } from '@stomp/stompjs'
import type { Platform } from '../platform.ts'
import { bearerToken, readToken } from '../rules/session.ts'
import { type Connection, send, sendMessage } from './connection.ts'
import { acceptMessage } from './messages.ts'
import type { TextSocket } from './sockjs.ts'

export interface Broker {
  /** Whether the broker refuses new connections: it responds to each CONNECT frame with an ERROR frame. */
  isRefusing: boolean
  /** Returns the open connections of a person or, without an id, of everybody. */
  connections(personId?: number): Connection[]
  accept(socket: TextSocket): void
  /**
   * Sends a text to everybody who has subscribed to a topic, or only to one person. Returns the number of
   * subscriptions that received it.
   */
  deliver(topic: string, body: string, to?: { personId?: number; headers?: StompHeaders }): number
  /** Closes the connections of a person or, without an id, of everybody, as when the network is lost. */
  cut(personId?: number): void
  /**
   * Delays all messages that apps send to a destination, such as "/app/context". Returns a function that ends
   * the delay and processes them.
   */
  hold(destination: string): () => void
  reset(): void
}

/**
 * The time in ms between two heart-beats, with which the broker and an app check that they are still
 * connected.
 */
const heartbeat = 20_000

/** Creates a message broker that supports the parts of the STOMP protocol that the app uses. */
export function createBroker(platform: () => Platform): Broker {
  const connections = new Set<Connection>()
  const delayed = new Map<string, (() => void)[]>()

  const checkToken = ({ Authorization = '' }: StompHeaders) =>
    readToken(platform().records, bearerToken(Authorization), 'access')

  async function processFrame(connection: Connection, { command, headers, body }: FrameImpl) {
    if (command !== 'CONNECT' && !connection.person) throw new Error('NOT_CONNECTED')
    const { id = '', destination = '' } = headers
    switch (command) {
      case 'CONNECT':
        if (broker.isRefusing) throw new Error('SERVICE_UNAVAILABLE')
        connection.person = await checkToken(headers)
        return send(connection, 'CONNECTED', {
          version: '1.2',
          'heart-beat': `${heartbeat},${heartbeat}`,
        })
      case 'SUBSCRIBE':
        return void connection.subscriptions.set(id, destination)
      case 'UNSUBSCRIBE':
        return void connection.subscriptions.delete(id)
      case 'SEND': {
        const sender = await checkToken(headers)
        if (sender.id !== connection.person?.id) throw new Error('FORBIDDEN')
        const answer = acceptMessage(platform(), destination, headers, body)
        const reply = () => answer({ platform: platform(), connection, sender })
        return delayed.get(destination)?.push(reply) ?? reply()
      }
      case 'DISCONNECT':
        return
      default:
        throw new Error('COMMAND_NOT_FOUND')
    }
  }

  async function receive(connection: Connection, frame: FrameImpl) {
    try {
      await processFrame(connection, frame)
      const { receipt } = frame.headers
      if (receipt) send(connection, 'RECEIPT', { 'receipt-id': receipt })
    } catch (error) {
      send(connection, 'ERROR', { message: (error as Error).message })
      connection.socket.close()
    }
  }

  const broker: Broker = {
    isRefusing: false,

    connections: (personId) =>
      [...connections].filter(({ person }) => !personId || person?.id === personId),

    accept(socket) {
      const connection: Connection = { socket, subscriptions: new Map() }
      // Process frames one after the other. Otherwise a frame could overtake an earlier one whose token is
      // still being checked.
      let turn = Promise.resolve()
      const parser = new Parser(
        (raw) => (turn = turn.then(() => receive(connection, FrameImpl.fromRawFrame(raw, true)))),
        () => {},
      )
      const beat = setInterval(() => socket.send('\n'), heartbeat)
      connections.add(connection)
      socket.onText((text) => parser.parseChunk(text))
      socket.onClose(() => {
        clearInterval(beat)
        connections.delete(connection)
      })
    },

    deliver: (topic, body, { personId, headers } = {}) =>
      broker
        .connections(personId)
        .reduce((reached, each) => reached + sendMessage(each, topic, body, headers), 0),

    cut(personId) {
      for (const connection of broker.connections(personId)) {
        connections.delete(connection)
        connection.socket.close()
      }
    },

    hold(destination) {
      const replies: (() => void)[] = []
      delayed.set(destination, replies)
      return () => {
        delayed.delete(destination)
        for (const reply of replies) reply()
      }
    },

    reset() {
      broker.cut()
      broker.isRefusing = false
      delayed.clear()
    },
  }
  return broker
}
