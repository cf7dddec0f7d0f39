import type { RawParams, TransitionOptions } from '@uirouter/core'
import { landingState } from '../config/app'
import type { StateRejection } from './state-rejection'
import type { EntryGuard } from './router'

/** An entry guard for a URL whose content has moved to another screen. Redirects to that screen. */
export const bounce =
  (redirectTo: string, params?: RawParams, options?: TransitionOptions): EntryGuard =>
  () => {
    throw { redirectTo, params, options } satisfies StateRejection
  }

/**
 * An entry guard for the feed and the dashboard. Members of a hub land on one of them, and the other
 * redirects to it.
 */
export const requireLandingScreen =
  (name: string): EntryGuard =>
  () => {
    if (landingState() !== name) throw { redirectTo: landingState() } satisfies StateRejection
  }
