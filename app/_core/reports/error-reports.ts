import { ENVIRONMENT } from '../config/environment'
import { withoutCredentials } from '../kernel/credentials'
import { service } from '../kernel/service'

export interface ErrorReport {
  name?: string
  message: string
  context?: string
  /** Reports with the same hash are grouped as one error. */
  groupingHash?: string
  severity: 'error' | 'warning' | 'info'
  metadata?: Record<string, unknown>
}

/** The client of the external error-report service. */
export const ErrorReports = service('ErrorReports', () => {
  /** Data that is sent with every error report, such as the current screen and the user. */
  const metadata: Record<string, unknown> = {}

  return {
    metadata,

    notify(report: ErrorReport) {
      const { url, apiKey } = ENVIRONMENT.reports
      // Don't send reports with the app's HTTP client, because it would report a report that fails. A plain
      // text needs no preflight request, and `keepalive` lets the request finish after the page has closed.
      void fetch(url, {
        method: 'POST',
        body: JSON.stringify(
          withoutCredentials({ apiKey, ...report, metadata: { ...metadata, ...report.metadata } }),
        ),
        keepalive: true,
      }).catch(() => undefined)
    },
  }
})
