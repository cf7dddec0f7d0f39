import { ENVIRONMENT } from '../config/environment'
import { withoutCredentials } from '../kernel/credentials'
import { service } from '../kernel/service'

export interface ErrorReport {
  name?: string
  message: string
  context?: string
  /** Reports with the same one count as one fault. */
  groupingHash?: string
  severity: 'error' | 'warning' | 'info'
  metadata?: Record<string, unknown>
}

/** The client of the outside error-report service. */
export const ErrorReports = service('ErrorReports', () => {
  /** Goes with every report: the screen on which it happened, the user. */
  const metadata: Record<string, unknown> = {}

  return {
    metadata,

    notify(report: ErrorReport) {
      const { url, apiKey } = ENVIRONMENT.reports
      // Not by the app's own client: a report that fails must not be reported. Text needs no
      // preflight, and `keepalive` lets it outlive the page.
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
