import { FrameImpl, Parser, type StompHeaders } from '@stomp/stompjs'
import type { Platform, SystemNotification } from '../platform.ts'
import { bearerToken, readToken } from '../rules/session.ts'
import { acceptMessage } from './messages.ts'
import type { Line } from './sockjs.ts'

interface Client {
  line: Line
  isConnected: boolean
  /** Destinations by subscription id. */
  subscriptions: Map<string, string>
}

/** Milliseconds between heart-beats, in both directions. */
const heartbeat = 20_000

function send({ line }: Client, command: string, headers: StompHeaders, body?: string) {
  line.send(String(FrameImpl.marshall({ command, headers, body, escapeHeaderValues: true })))
}

/** The part of a STOMP broker that the client uses. */
export function createBroker(platform: Platform) {
  const clients = new Set<Client>()

  const checkToken = ({ Authorization = '' }: StompHeaders) =>
    readToken(platform.records, bearerToken(Authorization), 'access')

  async function obey(client: Client, { command, headers, body }: FrameImpl) {
    if (command !== 'CONNECT' && !client.isConnected) throw new Error('NOT_CONNECTED')
    const { id = '', destination = '' } = headers
    switch (command) {
      case 'CONNECT':
        await checkToken(headers)
        client.isConnected = true
        return send(client, 'CONNECTED', {
          version: '1.2',
          'heart-beat': `${heartbeat},${heartbeat}`,
        })
      case 'SUBSCRIBE':
        return void client.subscriptions.set(id, destination)
      case 'UNSUBSCRIBE':
        return void client.subscriptions.delete(id)
      case 'SEND':
        await checkToken(headers)
        return acceptMessage(platform, destination, headers, body)
      case 'DISCONNECT':
        return
      default:
        throw new Error('COMMAND_NOT_FOUND')
    }
  }

  async function receive(client: Client, frame: FrameImpl) {
    try {
      await obey(client, frame)
      const { receipt } = frame.headers
      if (receipt) send(client, 'RECEIPT', { 'receipt-id': receipt })
    } catch (error) {
      send(client, 'ERROR', { message: (error as Error).message })
      client.line.close()
    }
  }

  return {
    accept(line: Line) {
      const client: Client = { line, isConnected: false, subscriptions: new Map() }
      const parser = new Parser(
        (frame) => void receive(client, FrameImpl.fromRawFrame(frame, true)),
        () => {},
      )
      const beat = setInterval(() => line.send('\n'), heartbeat)
      clients.add(client)
      line.onText((text) => parser.parseChunk(text))
      line.onClose(() => {
        clearInterval(beat)
        clients.delete(client)
      })
    },

    /** How many subscriptions it reached. */
    deliver(destination: string, body: SystemNotification) {
      const reached = [...clients].flatMap((client) =>
        [...client.subscriptions]
          .filter(([, subscribed]) => subscribed === destination)
          .map(([subscription]) => ({ client, subscription })),
      )
      for (const { client, subscription } of reached) {
        const headers = { destination, subscription, 'message-id': crypto.randomUUID() }
        send(client, 'MESSAGE', headers, JSON.stringify(body))
      }
      return reached.length
    },

    close: () => clients.forEach(({ line }) => line.close()),
  }
}
