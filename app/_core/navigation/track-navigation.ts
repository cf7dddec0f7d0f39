import type { RawParams, StateDeclaration } from '@uirouter/core'
import { scope } from '../kernel/scope'
import { Authentication } from '../session/authentication'
import { type TrackedScreen, Tracking } from './tracking'

/** A screen and its parameters, as they come from a change of screens. */
export type Visit = [state: StateDeclaration, params: RawParams]

/** Tells of a move; of a visitor's only where the hub wants to know. */
export function trackNavigation(to?: Visit, from?: Visit) {
  if (!Authentication().getToken() && !scope.hub?.settings?.trackNavigation) return
  Tracking()
    .track({ ...(to && { to: describe(to) }), ...(from?.[0].name && { from: describe(from) }) })
    .catch(() => undefined)
}

const ofEveryAddress = ['hubsSlug', 'countriesSlug', 'languagesSlug', '#']

function describe([{ name = '' }, params]: Visit): TrackedScreen {
  const own = Object.entries(params).filter(([key]) => !ofEveryAddress.includes(key))
  return { name, params: Object.fromEntries(own) }
}
