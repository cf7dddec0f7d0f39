import type { Transition } from '@uirouter/core'
import { ref } from 'vue'
import { currentSession, onSessionEnd } from '../session/session-lifetime'
import { currentScreen, router } from './router'

/** True from the end of a session until the next screen opens. Meanwhile the old screens are hidden. */
export const areScreensOutdated = ref(false)

export const hasCurrentScreen = () => Boolean(currentScreen.value.name) && !areScreensOutdated.value

/** Returns a redirect to the same screen with a full reload, so that all its guards run again. */
export const reloadTarget = (change: Transition) =>
  router.stateService.target(change.to(), change.params(), {
    location: change.options().location,
    reload: true,
  })

/** Closes all screens when their session ends, and drops the data that their guards have fetched. */
export function runEndScreens() {
  const { transitionService } = router
  onSessionEnd(() => (areScreensOutdated.value = Boolean(currentScreen.value.name)))

  transitionService.onBefore({}, (change) => {
    // Reload the screen unless this transition already does so. Check `reloadState` and not `reload`, because
    // a redirect inherits only `reload`, which has no effect by itself.
    if (areScreensOutdated.value && !change.options().reloadState) return reloadTarget(change)
  })
  // Start a transition again if the session ends during it, because its entry guards may have run for the
  // previous user.
  transitionService.onCreate({}, (change) => {
    const session = currentSession()
    change.onFinish({}, () => (session.isOver ? reloadTarget(change) : undefined), { priority: -1 })
  })
  // Run this hook before the other `onSuccess` hooks, because they call `hasCurrentScreen`.
  transitionService.onSuccess({}, () => void (areScreensOutdated.value = false), { priority: 1 })
}
