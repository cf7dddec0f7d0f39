import type { RawParams, StateDeclaration } from '@uirouter/core'
import { watch } from 'vue'
import { pickFields } from '../kernel/fields'
import { scope } from '../kernel/scope'
import { Authentication } from '../session/authentication'
import { prefixParams, reportedParams } from './reported-params'
import { type TrackedScreen, Tracking } from './tracking'

/** A screen and its parameters, as they come from a change of screens. */
export type Visit = [state: StateDeclaration, params: RawParams]

/** Reports a change of screens to the hub. Those of visitors only if the hub's settings ask for it. */
export async function trackNavigation(to?: Visit, from?: Visit) {
  // A visitor's first screen opens before the hub's settings are loaded.
  if (!Authentication().getToken() && !scope.hub?.settings) await settingsAreKnown()
  if (!Authentication().getToken() && !scope.hub?.settings?.trackNavigation) return
  Tracking()
    .track({ ...(to && { to: describe(to) }), ...(from?.[0].name && { from: describe(from) }) })
    .catch(() => undefined)
}

const settingsAreKnown = () =>
  new Promise((resolve) => watch(() => scope.hub?.settings, resolve, { once: true }))

const ofEveryAddress = [...prefixParams, '#']

function describe([state, params]: Visit): TrackedScreen {
  const own = pickFields(reportedParams(state, params), (key) => !ofEveryAddress.includes(key))
  return { name: state.name ?? '', params: own }
}
