import type { RawParams } from '@uirouter/core'
import { APP } from '@/_core/config/app'
import { router } from '@/_core/navigation/router'
import { onSessionEnd } from '@/_core/session/session-lifetime'

/**
 * The last screen that was open before the error screen. The retry button opens it again, also after several
 * errors in a row.
 */
let lastScreen: { name: string; params?: RawParams } = { name: APP.defaultState }

export function recordLastScreen() {
  onSessionEnd(() => (lastScreen = { name: APP.defaultState }))
  router.transitionService.onSuccess({}, (change) => {
    const { name = '' } = change.to()
    if (!name.startsWith('app.errors')) lastScreen = { name, params: change.params() }
  })
}

/** Opens the screen again that was open before the error. It replaces the error screen in the history. */
export const reopenLastScreen = () =>
  router.stateService.go(lastScreen.name, lastScreen.params, { location: 'replace' })
