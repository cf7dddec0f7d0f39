import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * When a response arrives, its screen may be closed, the session over, or a newer request sent. So
 * asynchronous code has a lifetime and checks it after every `await`:
 *
 *     const loads = useLifetime()
 *     async function reload() {
 *       const load = loads.renew()
 *       const answer = await News().query(filter.value)
 *       if (load.isOver) return
 *       news.value = answer
 *     }
 */
export interface Lifetime {
  readonly isOver: boolean
  /** A signal that aborts when the lifetime ends. Pass it to requests that should be cancelled then. */
  readonly signal: AbortSignal
  end(): void
  /** Runs the action when the lifetime ends, or at once if it has already ended. */
  onEnd(action: () => void): void
  /** Creates a child lifetime and ends the previous child, so that only the newest request counts. */
  renew(): Lifetime
}

/** Creates a lifetime that also ends when any of its parents does. */
export function createLifetime(...parents: Lifetime[]): Lifetime {
  const controller = new AbortController()
  const { signal } = controller
  let newest: Lifetime | undefined

  const lifetime: Lifetime = {
    signal,
    get isOver() {
      return signal.aborted
    },
    end: () => controller.abort(),
    onEnd(action) {
      if (signal.aborted) action()
      else signal.addEventListener('abort', action, { once: true })
    },
    renew() {
      newest?.end()
      return (newest = createLifetime(lifetime))
    },
  }
  for (const parent of parents) {
    parent.signal.addEventListener('abort', lifetime.end, { once: true, signal })
    if (parent.isOver) lifetime.end()
  }
  return lifetime
}

/** Returns the lifetime of the component or service that is being set up. */
export function useLifetime(): Lifetime {
  const lifetime = createLifetime()
  if (getCurrentScope()) onScopeDispose(lifetime.end)
  return lifetime
}
