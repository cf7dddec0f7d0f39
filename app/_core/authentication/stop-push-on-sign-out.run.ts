import { hasShell } from '../device/shell'
import { listen } from '../kernel/events'
import { Authentication } from '../session/authentication'
import { headerAfterSignOut } from './refresh-session'

/**
 * Turns off the push notifications of a user who signs out. The push service knows only the phone, so
 * the next user of the phone would get them. Runs from the start, since a sign-out can come at any time.
 */
export function stopPushOnSignOut() {
  if (!hasShell()) return
  listen('authentication:before:logged:out', async () => {
    const token = Authentication().getTokenRecord()
    const { disablePhoneSubscription } = await import('../notifications/phone-subscription')
    disablePhoneSubscription(() => headerAfterSignOut(token))
  })
}
