import { service } from '../rules/service.ts'

/**
 * Tells SockJS, the app's library for the realtime channel, that it can use a web socket. SockJS asks for
 * this before it connects.
 */
export const realtime = service()

realtime.get('/info', (c) =>
  c.json({
    websocket: true,
    origins: ['*:*'],
    cookie_needed: false,
    entropy: crypto.getRandomValues(new Uint32Array(1))[0],
  }),
)
