import { hasShell } from '../device/shell'
import { listen } from '../kernel/events'
import { Authentication } from '../session/authentication'
import { lastHeader } from './refresh-session'

/**
 * Turns off the push notifications of a user who signs out. The push service knows only the phone, so
 * the next user of the phone would get them. Runs from the start, since a sign-out can come at any time.
 */
export function runLeavePhone() {
  if (!hasShell()) return
  listen('authentication:before:logged:out', async () => {
    const left = Authentication().getTokenRecord()
    const { disablePhoneSubscription } = await import('../notifications/phone-subscription')
    disablePhoneSubscription(() => lastHeader(left))
  })
}
