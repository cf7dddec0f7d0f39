import type { RawParams, StateDeclaration } from '@uirouter/core'
import { watch } from 'vue'
import { reportUnexpected } from '../http/report-unexpected'
import { pickFields } from '../kernel/fields'
import { scope } from '../kernel/scope'
import { Authentication } from '../session/authentication'
import { prefixParams, reportedParams } from './reported-params'
import { type TrackedScreen, Tracking } from './tracking'

/** A screen that the user has opened or left, with its parameters. */
export type Visit = [state: StateDeclaration, params: RawParams]

/** Reports a transition to the hub. For visitors, it does so only if the hub's settings ask for it. */
export async function trackNavigation(to?: Visit, from?: Visit) {
  // Wait for the hub's settings, because a visitor's first screen opens before they are loaded.
  if (!Authentication().getToken() && !scope.hub?.settings) await settingsAreKnown()
  if (!Authentication().getToken() && !scope.hub?.settings?.trackNavigation) return
  Tracking()
    .track({ ...(to && { to: describe(to) }), ...(from?.[0].name && { from: describe(from) }) })
    .catch(reportUnexpected)
}

const settingsAreKnown = () =>
  new Promise((resolve) => watch(() => scope.hub?.settings, resolve, { once: true }))

const commonParams = [...prefixParams, '#']

function describe([state, params]: Visit): TrackedScreen {
  const own = pickFields(reportedParams(state, params), (key) => !commonParams.includes(key))
  return { name: state.name ?? '', params: own }
}
