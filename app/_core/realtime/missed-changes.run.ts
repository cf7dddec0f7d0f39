import { watch } from 'vue'
import { Connection } from '../device/connection'
import { announce, listen } from '../kernel/events'
import { createLifetime } from '../kernel/lifetime'
import { isOutdated } from '../kernel/outdated'
import { pause } from '../kernel/pause'
import { scope } from '../kernel/scope'
import { currentSession } from '../session/session-lifetime'

declare module '../kernel/events' {
  interface AppEvents {
    /**
     * Announced when the phone has slept or was offline for more than a minute. It has received no notices
     * meanwhile, so load again what others or another device may have changed. Do this `inBackground`, because users
     * who return to the app often tap a button at once.
     */
    'changes:missed': void
  }
}

/** The time (ms) that a phone may need to reconnect to the broker after it has woken up or was offline. */
const reconnectTime = 20_000
/** The time (ms) over which the apps spread their requests after an outage of the broker. */
const spreadTime = 300_000

/** Announces "changes:missed" to members after a reconnect, and to visitors when their phone wakes up. */
export function runMissedChanges() {
  const reconnects = createLifetime()
  let hiddenAt = Date.now()
  /** The time (ms) when the phone last woke up, or went offline or online. */
  let changedAt = 0
  let resume = () => {}

  watch(Connection().isOnline, () => (changedAt = Date.now()))
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) return void (hiddenAt = Date.now())
    changedAt = Date.now()
    resume()
    // Visitors have no connection to the broker.
    if (!scope.isLogged && isOutdated(hiddenAt)) announce('changes:missed')
  })

  listen('io:reconnected', async () => {
    const reconnect = createLifetime(reconnects.renew(), currentSession())
    // Some apps reconnect all night in the background. Wait until the user returns.
    if (document.hidden) await new Promise<void>((resolve) => (resume = resolve))
    // After an outage of the broker, all open apps reconnect within the same seconds.
    else if (Date.now() - changedAt > reconnectTime) await pause(Math.random() * spreadTime)
    if (!reconnect.isOver) announce('changes:missed')
  })
}
