import { service } from '../rules/service.ts'

/** What SockJS wants to know before it connects: the web socket is the only transport. */
export const realtime = service()

realtime.get('/info', (c) =>
  c.json({
    websocket: true,
    origins: ['*:*'],
    cookie_needed: false,
    entropy: crypto.getRandomValues(new Uint32Array(1))[0],
  }),
)
