import type { Client, IStompSocket } from '@stomp/stompjs'
import { ENVIRONMENT } from '../config/environment'
import { service } from '../kernel/service'

/** Those that run no script of another host in the page, or in a frame. */
const transports = ['websocket', 'xhr-streaming', 'xhr-polling']

/** The STOMP client and its transport, which are fetched once there is somebody to connect. */
export const StompLibrary = service('StompLibrary', () => ({
  /** One that has not begun to connect. */
  async createClient(): Promise<Client> {
    // The transport is written for bundlers that give the window this name.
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
