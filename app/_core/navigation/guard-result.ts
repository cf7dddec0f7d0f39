import type { Transition } from '@uirouter/core'
import { router } from './router'

/** Keeps what an entry guard of a screen has fetched, as long as the screen or one within it is open. */
export const keepEntryData = (change: Transition, screen: string, name: string, data: unknown) =>
  change.addResolvable({ token: name, deps: [], resolveFn: () => data, data }, screen)

/** Returns what the guard with this name has fetched for the current screen. */
export const guardResult = <T>(name: string): T =>
  router.globals.successfulTransitions.peekTail()!.injector().get(name)
