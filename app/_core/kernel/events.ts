import { getCurrentScope, onScopeDispose } from 'vue'

/**
 * The application-wide events and what each carries. An area adds its own:
 *
 *     declare module '@/_core/kernel/events' {
 *       interface AppEvents { 'network:entries:create': NetworkEntry }
 *     }
 */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- filled by the areas
export interface AppEvents {}

/** A listener returns it when it has dealt with an event: those who began after it do not hear that one. */
export const HANDLED = Symbol('handled')

interface Listener {
  call(value: never): unknown
  evenIfHandled: boolean
}

const listeners = new Map<keyof AppEvents, Set<Listener>>()

/** Hears an event until the returned function is called; at the latest until the screen ends that asked. */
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

/** Tells everybody who listens at this moment, in the order in which they began. */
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
      // One broken listener must not keep the others from hearing.
      reportError(error)
    }
  }
}
