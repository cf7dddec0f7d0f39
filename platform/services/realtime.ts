import { service } from '../rules/service.ts'

/** SockJS sends this request before it connects. The response allows web sockets as the only transport. */
export const realtime = service()

realtime.get('/info', (c) =>
  c.json({
    websocket: true,
    origins: ['*:*'],
    cookie_needed: false,
    entropy: crypto.getRandomValues(new Uint32Array(1))[0],
  }),
)
