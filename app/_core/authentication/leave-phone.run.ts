import { hasShell } from '../device/shell'
import { listen } from '../kernel/events'
import { Authentication } from '../session/authentication'
import { lastHeader } from './refresh-session'

/**
 * The next one on a phone gets the same id at the push service, and with it the messages of the user
 * before, unless these are switched off. That may be at any time, so nothing else is waited for.
 */
export function runLeavePhone() {
  if (!hasShell()) return
  listen('authentication:before:logged:out', async () => {
    const left = Authentication().getTokenRecord()
    const { restEntry } = await import('../notifications/resting-entry')
    restEntry(() => lastHeader(left))
  })
}
