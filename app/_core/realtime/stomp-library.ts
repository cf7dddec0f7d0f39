import type { Client, IStompSocket } from '@stomp/stompjs'
import { ENVIRONMENT } from '../config/environment'
import { pause } from '../kernel/pause'
import { service } from '../kernel/service'
import { firstScreen } from '../navigation/after-change'

/** Those that run no script of another host in the page, or in a frame. */
const transports = ['websocket', 'xhr-streaming', 'xhr-polling']

/** The STOMP client and its transport. The first screen needs neither, so they come after it. */
export const StompLibrary = service('StompLibrary', () => {
  const isDrawn = firstScreen().then(() => pause(500))

  return {
    /** One that has not begun to connect. */
    async createClient(): Promise<Client> {
      await isDrawn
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
  }
})
