import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * The app-wide events, each with the type of its value. Each area of the app declares its own:
 *
 *     declare module '@/_core/kernel/events' {
 *       interface AppEvents { 'network:entries:create': NetworkEntry }
 *     }
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- filled by the areas
export interface AppEvents {}

/** A listener returns this to keep an event from later subscribers, except those with `evenIfHandled`. */
export const STOP_PROPAGATION = Symbol('handled')

interface Listener {
  call(value: never): unknown
  evenIfHandled: boolean
}

const listeners = new Map<keyof AppEvents, Set<Listener>>()

/**
 * Subscribes to an event until the returned function is called. In the setup of a component, the subscription
 * also ends when the component unmounts.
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

/** Calls the listeners of an event in the order in which they subscribed. */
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
      if (entry.call(value as never) === STOP_PROPAGATION) isHandled = true
    } catch (error) {
      // An error in one listener must not stop the others.
      reportError(error)
    }
  }
}
