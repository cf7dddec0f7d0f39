import type { RawParams, TransitionOptions } from '@uirouter/core'
import { landingState } from '../config/app'
import type { StateRejection } from './state-rejection'
import type { EntryGuard } from './router'

/** An entry guard for addresses that have moved: it leads on to another screen, in their place. */
export const bounce =
  (redirectTo: string, params?: RawParams, options?: TransitionOptions): EntryGuard =>
  () => {
    throw { redirectTo, params, options } satisfies StateRejection
  }

/** An entry guard of the two landing screens: a hub has one, and the address of the other leads there. */
export const landsOn =
  (name: string): EntryGuard =>
  () => {
    if (landingState() !== name) throw { redirectTo: landingState() } satisfies StateRejection
  }
