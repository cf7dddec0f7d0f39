import type { RawParams } from '@uirouter/core'
import { APP } from '@/_core/config/app'
import { router } from '@/_core/navigation/router'
import { onSessionEnd } from '@/_core/session/session-lifetime'

/** The last screen that was no error screen: a retry that fails leads back to the error. */
let lastScreen: { name: string; params?: RawParams } = { name: APP.defaultState }

export function followScreens() {
  onSessionEnd(() => (lastScreen = { name: APP.defaultState }))
  router.transitionService.onSuccess({}, (change) => {
    const { name = '' } = change.to()
    if (!name.startsWith('app.errors')) lastScreen = { name, params: change.params() }
  })
}

/** Tries the screen again that was open before the error, in place of the error. */
export const leaveErrors = () =>
  router.stateService.go(lastScreen.name, lastScreen.params, { location: 'replace' })
