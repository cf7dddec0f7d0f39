import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * The names of the app-wide events, each with the type of the value that listeners receive. Each area of the
 * app declares its own events:
 *
 *     declare module '@/_core/kernel/events' {
 *       interface AppEvents { 'network:entries:create': NetworkEntry }
 *     }
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- filled by the areas
export interface AppEvents {}

/**
 * A listener can return this value to stop an event. Listeners that subscribed later are then not called,
 * except those with the option `evenIfHandled`.
 */
export const HANDLED = Symbol('handled')

interface Listener {
  call(value: never): unknown
  evenIfHandled: boolean
}

const listeners = new Map<keyof AppEvents, Set<Listener>>()

/**
 * Calls a function whenever the event occurs, until the returned function is called. If a component
 * subscribes in its setup, the subscription ends when the component is unmounted.
 */
export function listen<N extends keyof AppEvents>(
  name: N,
  call: (value: AppEvents[N]) => unknown,
  { evenIfHandled = false } = {},
): () => void {
  const entry: Listener = { call, evenIfHandled }
  if (!listeners.has(name)) listeners.set(name, new Set())
  listeners.get(name)!.add(entry)

  const stop = () => void listeners.get(name)?.delete(entry)
  if (getCurrentScope()) onScopeDispose(stop)
  return stop
}

/** Triggers an event: calls its listeners in the order in which they have subscribed. */
export function announce<N extends keyof AppEvents>(
  name: N,
  ...[value]: AppEvents[N] extends void ? [] : [AppEvents[N]]
) {
  const entries = listeners.get(name)
  if (!entries) return
  let isHandled = false
  for (const entry of [...entries]) {
    if (!entries.has(entry) || (isHandled && !entry.evenIfHandled)) continue
    try {
      if (entry.call(value as never) === HANDLED) isHandled = true
    } catch (error) {
      // Report an error and continue, so that one broken listener doesn't stop the others.
      reportError(error)
    }
  }
}
