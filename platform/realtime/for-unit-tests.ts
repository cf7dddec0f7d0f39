import { Client, type IStompSocket, StompSocketState } from '@stomp/stompjs'
import { afterEach, beforeEach, vi } from 'vitest'
import { resetServices } from '../../app/_core/kernel/service'
import { StompLibrary } from '../../app/_core/realtime/stomp-library'
import { usePlatform } from '../for-unit-tests.ts'
import type { Broker } from './broker.ts'

/**
 * Connects the app to the message broker of a local platform, for unit tests of notifications and the chat.
 * This uses no network, and mocks the timers.
 */
export function useBroker() {
  const platform = usePlatform()
  beforeEach(() => {
    vi.useFakeTimers({ shouldAdvanceTime: true })
    StompLibrary.replace({
      createClient: async () => new Client({ webSocketFactory: () => openSocket(platform.broker) }),
    })
  })
  afterEach(() => {
    resetServices()
    vi.useRealTimers()
  })
  return platform
}

function openSocket(broker: Broker) {
  const later = (act: () => void) => void Promise.resolve().then(act)
  let sendToBroker: (text: string) => void
  let reportClose: () => void

  const socket: IStompSocket & { readyState: number } = {
    url: 'memory',
    readyState: StompSocketState.OPEN,
    onopen: null,
    onmessage: null,
    onerror: null,
    onclose: null,
    send: (text) => later(() => sendToBroker(String(text))),
    close() {
      if (socket.readyState !== StompSocketState.OPEN) return
      socket.readyState = StompSocketState.CLOSING
      later(() => {
        socket.readyState = StompSocketState.CLOSED
        reportClose()
        socket.onclose?.({})
      })
    },
  }
  broker.accept({
    send: (data) =>
      socket.readyState === StompSocketState.OPEN && later(() => socket.onmessage?.({ data })),
    onText: (receive) => (sendToBroker = receive),
    onClose: (end) => (reportClose = end),
    close: socket.close,
  })
  later(() => socket.onopen?.({}))
  return socket
}
