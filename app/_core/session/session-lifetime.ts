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
 * Returns the lifetime of the current user's session. It ends when the user signs out, loses the session or
 * is replaced by another user, and the next session starts at once. A visitor who signs in stays in the same
 * session. Get it before an `await`, and check `isOver` afterwards.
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
 * Runs the action at the end of every session. For code that lives as long as the app and holds user data.
 */
export const onSessionEnd = (action: () => void) => listen('session:ended', action)

/**
 * Creates a service with a new instance for each session. Its event listeners and its `useLifetime` end with
 * the session, so use that lifetime to end timers and connections.
 */
export function sessionService<T extends object>(name: string, build: () => T): Service<T> {
  const own: Service<T> = service(name, () => {
    current.onEnd(own.reset)
    return build()
  })
  return own
}

/**
 * The values that fields of the shared scope had before `setUserFields` changed them. They are restored when
 * the session ends.
 */
const earlierValues = new Map<string, unknown>()

/**
 * Sets fields of the shared scope that belong to the user. They get their earlier values back when the
 * session ends.
 */
export function setUserFields(fields: Partial<SharedScope>) {
  if (earlierValues.size === 0) current.onEnd(restoreFields)
  for (const name of Object.keys(fields)) {
    if (!earlierValues.has(name)) earlierValues.set(name, scope[name as keyof SharedScope])
  }
  Object.assign(scope, fields)
}

function restoreFields() {
  const fields = Object.fromEntries(earlierValues)
  earlierValues.clear()
  Object.assign(scope, fields)
}
