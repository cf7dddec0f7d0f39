import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * Whoever asks for something may be gone when the answer comes: the screen was left, the session
 * ended, a newer question was asked. So work that waits has a lifetime, and looks at it after every
 * wait:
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
  /** For requests that should stop with it. */
  readonly signal: AbortSignal
  end(): void
  /** Runs when it ends; at once when it already has. */
  onEnd(action: () => void): void
  /** A part of this one that ends at the next `renew`, so that only the newest counts. */
  renew(): Lifetime
}

/** It ends at the latest with the first of its parents. */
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

/** The lifetime of the screen or widget that is being set up. */
export function useLifetime(): Lifetime {
  const lifetime = createLifetime()
  if (getCurrentScope()) onScopeDispose(lifetime.end)
  return lifetime
}
