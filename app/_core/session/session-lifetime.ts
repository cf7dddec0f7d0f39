import { announce, listen } from '../kernel/events'
import { createLifetime } from '../kernel/lifetime'
import { scope, type SharedScope } from '../kernel/scope'
import { service, type Service } from '../kernel/service'

declare module '../kernel/events' {
  interface AppEvents {
    'session:ended': void
  }
}

let current = createLifetime()

/**
 * The time of one user on this device. It ends when they log out, lose their session or give way to
 * somebody else, and the next one begins at once: who looks around as a visitor and then signs in
 * stays the same. Take it before a wait, and look at it afterwards.
 */
export const currentSession = () => current

/** For `Authentication` alone. */
export function endSession() {
  const ended = current
  current = createLifetime()
  ended.end()
  announce('session:ended')
}

/** For what lives as long as the app, and holds something of each user for a while. */
export const onSessionEnd = (action: () => void) => listen('session:ended', action)

/**
 * A service that is a user's own: the next one gets a new one. What it listens to and its
 * `useLifetime` end with it, so its timers and connections can hang on that.
 */
export function userService<T extends object>(name: string, build: () => T): Service<T> {
  const own: Service<T> = service(name, () => {
    current.onEnd(own.reset)
    return build()
  })
  return own
}

/** What the fields held before the user's values took their place. */
const before = new Map<string, unknown>()

/** Writes fields of the shared scope that tell of the user: they go back with the session's end. */
export function setUserFields(fields: Partial<SharedScope>) {
  if (before.size === 0) current.onEnd(takeBack)
  for (const name of Object.keys(fields)) {
    if (!before.has(name)) before.set(name, scope[name as keyof SharedScope])
  }
  Object.assign(scope, fields)
}

function takeBack() {
  const fields = Object.fromEntries(before)
  before.clear()
  Object.assign(scope, fields)
}
