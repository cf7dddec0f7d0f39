import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'

/** The external service that counts page views. Tests find its requests in `platform.requests`. */
export const analytics = service()

analytics.post('/collect', async (c) => {
  const hit = new URLSearchParams(await c.req.text())
  const needed = ['tid', 'cid', ...(hit.get('t') === 'event' ? ['ec', 'ea'] : ['dl'])]
  for (const field of needed) if (!hit.get(field)) refuse(400, 'BAD_REQUEST', field)
  return c.body(null, 204)
})
