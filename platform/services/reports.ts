import { service } from '../rules/service.ts'

/** The external service for error reports. Tests find the reports in `platform.requests`. */
export const reports = service()

reports.post('/reports', (c) => c.body(null, 202))
