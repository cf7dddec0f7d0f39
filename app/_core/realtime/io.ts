import { announce } from '../kernel/events'
import { isRecord } from '../kernel/fields'
import { isOutdated } from '../kernel/outdated'
import { service } from '../kernel/service'
import { onSessionEnd } from '../session/session-lifetime'
import { useBrokerConnection } from './broker-connection'
import { type ContextIds, createBrokerContext } from './broker-context'
import { createBrokerLog, type Debug } from './broker-log'
import { IO_CONSTANTS } from './io-constants'

export interface SystemNotification {
  event: string
  /** The data of the notice as the server has sent it. Check its shape before use. */
  data?: unknown
}

declare module '../kernel/events' {
  /**
   * The events that announce the server's system notices. Each has the name that the server gives to the
   * notice.
   */
  interface AppEvents {
    SYSTEM_CAVORA_PARTICIPANT_APPROVED: SystemNotification
    SYSTEM_CHAIN_NEW_EXECUTION: SystemNotification
    SYSTEM_SOCIAL_INVITED: SystemNotification
    /**
     * Announced when the votes of a poll have changed. `data` contains the token of the `poll`, and its
     * `options` with their `votes` and `votesShare`.
     */
    SYSTEM_SOCIAL_POLL_UPDATED: SystemNotification
    /**
     * Announced at a connect after more than a minute without a connection, for example when the phone has slept.
     * Notices that the server has sent meanwhile are lost.
     */
    'io:reconnected': void
  }
}

type Callback = (notification: SystemNotification) => void

const { cavora, chain, social } = IO_CONSTANTS.system
const systemEvents = Object.values({ ...cavora, ...chain, ...social })
const { notifications } = IO_CONSTANTS.topics.subscribe

const isNotification = (body: unknown): body is SystemNotification =>
  isRecord(body) && typeof body.event === 'string'

/** The realtime connection for members. It turns the server's system notices into events of the app. */
export const IO = service('IO', () => {
  const callbacks = new Map<string, Callback[]>()
  const log = createBrokerLog()
  const connection = useBrokerConnection({
    log,
    markers: {
      connected: 'IO ON CONNECT',
      refused: 'IO ON STOMP ERROR',
      closed: 'IO ON WEB SOCKET CLOSE',
    },
    settings: {
      logRawCommunication: true,
      beforeConnect: () => log.entry('IO BEFORE CONNECT'),
      onDisconnect: (frame) => log.entry('IO ON DISCONNECT', frame),
      onUnhandledFrame: (frame) => log.entry('IO ON UNHANDLED FRAME', frame),
      onUnhandledMessage: (frame) => log.entry('IO ON UNHANDLED MESSAGE', frame),
      onUnhandledReceipt: (frame) => log.entry('IO ON UNHANDLED RECEIPT', frame),
    },
    onConnect(missedSince) {
      context.announce()
      connection.subscribe(notifications, notify)
      if (isOutdated(missedSince)) announce('io:reconnected')
    },
  })
  const context = createBrokerContext(connection)

  function notify(notification: unknown) {
    if (!isNotification(notification)) return
    for (const callback of [...(callbacks.get(notifications) ?? [])]) callback(notification)
    const event = systemEvents.find((name) => name === notification.event)
    if (event) announce(event, notification)
  }

  function disconnect() {
    callbacks.clear()
    return connection.disconnect()
  }
  onSessionEnd(disconnect)

  const self = {
    connect: connection.connect,
    disconnect,
    isConnected: connection.isConnected,
    isConnecting: connection.isConnecting,

    /**
     * Tells the broker which networks concern the user: at once if there is a connection, and again at each
     * reconnect.
     */
    context(name: string, ids: ContextIds) {
      context.remember(name, ids)
      context.announce()
      return self
    },

    /**
     * Calls `callback` for each notice of a topic, until the returned function is called or `disconnect` is.
     * Only the topic `notifications` has any.
     */
    subscribe(topic: string, callback: Callback) {
      const registered = callbacks.get(topic) ?? []
      callbacks.set(topic, registered)
      if (typeof callback === 'function') registered.push(callback)
      return () => {
        const place = registered.indexOf(callback)
        if (place >= 0) registered.splice(place, 1)
      }
    },

    debug(debug: Debug) {
      log.setLogger(debug)
      return self
    },
  }
  return self
})
