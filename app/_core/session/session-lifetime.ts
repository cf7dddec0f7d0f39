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
 * Returns the lifetime of the current session. It ends when the user signs out, when the session is lost, or
 * when another user signs in. The next session then starts immediately. When a visitor signs in, the session
 * continues. In asynchronous code, call this before an `await`, and check `isOver` after it.
 */
export const currentSession = () => current

/** Ends the current session and starts the next one. Only the service `Authentication` may call this. */
export function endSession() {
  const ended = current
  current = createLifetime()
  ended.end()
  announce('session:ended')
}

/**
 * Calls a function at the end of every session. Use this to clear user data in code that lives as long as the
 * app.
 */
export const onSessionEnd = (action: () => void) => listen('session:ended', action)

/**
 * Creates a service that has a new instance for each session, so that no data of a user remains for the next
 * one. Its event listeners end with the session. To end timers and connections as well, call `useLifetime`
 * when the service is created.
 */
export function userService<T extends object>(name: string, build: () => T): Service<T> {
  const own: Service<T> = service(name, () => {
    current.onEnd(own.reset)
    return build()
  })
  return own
}

/** The values that fields of the shared state had before `setUserFields` changed them. */
const before = new Map<string, unknown>()

/**
 * Sets fields of the shared state that depend on the user. When the session ends, they are reset to their
 * earlier values.
 */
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
