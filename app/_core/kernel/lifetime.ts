import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * Tells asynchronous code whether its result is still needed. When a response arrives, the screen may have
 * been closed, the user signed out, or a newer request sent. Check this after every `await`:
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
  /** Calls a function when the lifetime ends, or immediately if it has already ended. */
  onEnd(action: () => void): void
  /**
   * Starts a new lifetime within this one and ends the one that was started before. Call it before each
   * request, so that only the response to the newest request is used.
   */
  renew(): Lifetime
}

/** Creates a lifetime. It ends when its `end` is called, or when any of the given parents ends. */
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

/**
 * Returns a lifetime that ends when the current component is unmounted. Call it in the setup of the
 * component.
 */
export function useLifetime(): Lifetime {
  const lifetime = createLifetime()
  if (getCurrentScope()) onScopeDispose(lifetime.end)
  return lifetime
}
