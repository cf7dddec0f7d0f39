import type { RawParams, TransitionOptions } from '@uirouter/core'
import { landingState } from '../config/app'
import type { StateRejection } from './state-rejection'
import type { EntryGuard } from './router'

/** An entry guard for URLs that have moved. Redirects to another screen. */
export const bounce =
  (redirectTo: string, params?: RawParams, options?: TransitionOptions): EntryGuard =>
  () => {
    throw { redirectTo, params, options } satisfies StateRejection
  }

/** An entry guard for the two landing screens. A hub uses one of them, and the other redirects to it. */
export const landsOn =
  (name: string): EntryGuard =>
  () => {
    if (landingState() !== name) throw { redirectTo: landingState() } satisfies StateRejection
  }
