import { ErrorReports } from './error-reports'

const reported = new WeakSet<object>()

/**
 * Tells the error-report service of a fault that the app has caught and goes on after. `context` says
 * where, such as "row". An error that passes several hands is told once.
 */
export function reportFault(fault: unknown, context: string) {
  const error = fault instanceof Error ? fault : new Error(String(fault))
  if (reported.has(error)) return
  reported.add(error)
  if (import.meta.env.MODE === 'development') console.error(error)
  const { name, message, stack } = error
  ErrorReports().notify({ name, message, context, severity: 'error', metadata: { stack } })
}
