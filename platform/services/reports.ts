import { service } from '../rules/service.ts'

/** The outside error-report service. What it got is among the requests seen. */
export const reports = service()

reports.post('/reports', (c) => c.body(null, 202))
