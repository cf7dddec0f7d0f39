import type { Client, IMessage, StompConfig } from '@stomp/stompjs'
import { ref } from 'vue'
import { type Lifetime, useLifetime } from '../kernel/lifetime'
import { pause } from '../kernel/pause'
import { reportFault } from '../reports/report-fault'
import { Authentication } from '../session/authentication'
import type { BrokerLog } from './broker-log'
import { IO_CONSTANTS } from './io-constants'
import { StompLibrary } from './stomp-library'

interface Owner {
  log: BrokerLog
  /** Further settings of each client. */
  settings?: StompConfig
  /** What the log calls a successful connect, an ERROR frame and a lost transport. */
  markers: { connected: string; refused: string; closed: string }
  /** At each connect and reconnect: a new transport knows no subscription. */
  onConnect(): void
}

/** So many ERROR frames in a row pass before `connect` gives its caller up. */
const toleratedErrors = 5

function credentials(): Record<string, string> {
  const Authorization = Authentication().getHeader()
  return Authorization ? { Authorization } : {}
}

/** A connection to the broker that comes back by itself. Views that ask for its state follow it. */
export function useBrokerConnection({ log, settings, markers, onConnect }: Owner) {
  /** One for each client: what a stopped one still says changes nothing. */
  const clients = useLifetime()
  const isConnected = ref(false)
  const isConnecting = ref(false)
  let client: Client | undefined

  async function fetchClient(life: Lifetime, giveUp: () => void) {
    while (!life.isOver) {
      try {
        return await StompLibrary().createClient()
      } catch {
        if (!life.isOver) isConnecting.value = false
        giveUp()
        await pause(IO_CONSTANTS.setup.reconnectDelay)
      }
    }
  }

  async function start(life: Lifetime, succeed: () => void, giveUp: () => void) {
    const own = await fetchClient(life, giveUp)
    if (!own || life.isOver) return
    let connectTries = 0
    const hear = (marker: string, act: () => void) => (record: unknown) => {
      log.entry(marker, record)
      if (!life.isOver) act()
    }
    own.configure({
      ...IO_CONSTANTS.setup,
      ...settings,
      discardWebsocketOnCommFailure: true,
      debug: log.line,
      beforeConnect() {
        void settings?.beforeConnect?.(own)
        // The token may have been exchanged since the last attempt.
        own.connectHeaders = credentials()
      },
      onConnect: hear(markers.connected, () => {
        connectTries = 0
        isConnected.value = true
        isConnecting.value = false
        succeed()
        onConnect()
      }),
      onStompError: hear(markers.refused, () => {
        isConnecting.value = true
        if (++connectTries > toleratedErrors) giveUp()
      }),
      onWebSocketClose: hear(markers.closed, () => (isConnected.value = false)),
    })
    client = own
    life.onEnd(() => void own.deactivate())
    own.activate()
  }

  /** Stops the client in whatever state it is; ends when the broker has let it go. */
  function disconnect() {
    const stopped = client
    clients.renew()
    client = undefined
    isConnected.value = isConnecting.value = false
    return stopped?.deactivate()
  }

  return {
    isConnected: () => isConnected.value,
    isConnecting: () => isConnecting.value,
    disconnect,

    /** Rejects without a session, and when the broker keeps refusing; the client tries on. */
    connect(isReconnect?: boolean) {
      if (!isReconnect && (isConnected.value || isConnecting.value)) return Promise.resolve()
      if (!Authentication().getHeader()) return Promise.reject()
      void disconnect()
      isConnecting.value = true
      const life = clients.renew()
      return new Promise<void>((resolve, reject) => {
        life.onEnd(() => reject())
        void start(life, resolve, reject)
      })
    },

    /** Tells whether there was a connection to send it on. */
    send(destination: string, body: object) {
      if (!client?.connected) return false
      client.publish({ destination, headers: credentials(), body: JSON.stringify(body) })
      return true
    },

    /** For as long as this transport lasts. A frame whose body is no JSON is dropped. */
    subscribe(topic: string, receive: (body: unknown, frame: IMessage) => void) {
      const own = client
      own?.subscribe(topic, (frame) => {
        const body = parse(frame.body)
        if (own !== client || body === undefined) return
        try {
          receive(body, frame)
        } catch (error) {
          // Thrown into the client, it would lose the frames that came with this one.
          reportFault(error, topic)
        }
      })
    },
  }
}

export type BrokerConnection = ReturnType<typeof useBrokerConnection>

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
