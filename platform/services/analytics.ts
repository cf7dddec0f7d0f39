import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'

/** The outside analytics service. What it counted is among the requests seen. */
export const analytics = service()

analytics.post('/collect', async (c) => {
  const view = new URLSearchParams(await c.req.text())
  for (const field of ['tid', 'cid', 'dl']) if (!view.get(field)) refuse(400, 'BAD_REQUEST', field)
  return c.body(null, 204)
})
