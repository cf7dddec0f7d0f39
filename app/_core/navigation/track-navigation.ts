import type { RawParams, StateDeclaration } from '@uirouter/core'
import { Authentication } from '../authentication/authentication'
import { scope } from '../kernel/scope'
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

function describe([{ name = '' }, params]: Visit): TrackedScreen {
  const { hubsSlug: _, countriesSlug: __, languagesSlug: ___, ...own } = params
  return { name, params: own }
}
