import { service } from '../rules/service.ts'

/** The outside error-report service. Reports come as JSON text, whatever their content type says. */
export const reports = service()

reports.post('/reports', async (c) => {
  c.env.records.reports.push(await c.req.json())
  return c.body(null, 202)
})
