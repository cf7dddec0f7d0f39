import type { RawParams, TransitionOptions } from '@uirouter/core'
import type { StateRejection } from './decide'
import type { EntryGuard } from './router'

/** An entry guard for addresses that have moved: it leads on to another screen, in their place. */
export const bounce =
  (redirectTo: string, params?: RawParams, options?: TransitionOptions): EntryGuard =>
  () => {
    throw { redirectTo, params, options } satisfies StateRejection
  }
