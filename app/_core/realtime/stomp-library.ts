import type { Client, IStompSocket } from '@stomp/stompjs'
import { ENVIRONMENT } from '../config/environment'
import { service } from '../kernel/service'

/**
 * The transports that the connection may use. The library's other transports run a script of another host in
 * the page or in an iframe.
 */
const transports = ['websocket', 'xhr-streaming', 'xhr-polling']

/** Loads the STOMP client and its transport when a connection is needed. */
export const StompLibrary = service('StompLibrary', () => ({
  /** Returns a new STOMP client, which has not started to connect. */
  async createClient(): Promise<Client> {
    // Define the global variable `global`, which the transport library expects and some bundlers provide.
    Object.assign(window, { global: window })
    const [{ Client }, { default: SockJS }] = await Promise.all([
      import('@stomp/stompjs'),
      import('sockjs-client'),
    ])
    return new Client({
      webSocketFactory: () =>
        new SockJS(ENVIRONMENT.api.socialWs, undefined, { transports }) as IStompSocket,
    })
  },
}))
