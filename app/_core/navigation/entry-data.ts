import type { Transition } from '@uirouter/core'
import { router } from './router'

/** Keeps what an entry guard of a screen has fetched, as long as the screen or one within it is open. */
export const keepEntryData = (change: Transition, screen: string, name: string, data: unknown) =>
  change.addResolvable({ token: name, deps: [], resolveFn: () => data, data }, screen)

/** What a guard of that name has fetched for the screen that is being set up. */
export const entryData = <T>(name: string): T =>
  router.globals.successfulTransitions.peekTail()!.injector().get(name)
