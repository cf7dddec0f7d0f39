import type { Transition } from '@uirouter/core'
import { ref } from 'vue'
import { currentSession, onSessionEnd } from '../session/session-lifetime'
import { currentScreen, router } from './router'

/** True from the end of a session until the next screen opens. Meanwhile the old screens are hidden. */
export const haveScreensEnded = ref(false)

export const showsScreen = () => Boolean(currentScreen.value.name) && !haveScreensEnded.value

/** Returns a redirect to the same screen with a full reload, so that all its guards run again. */
export const enterAnew = (change: Transition) =>
  router.stateService.target(change.to(), change.params(), {
    location: change.options().location,
    reload: true,
  })

/** Closes all screens when their session ends, and drops the data that their guards have fetched. */
export function runEndScreens() {
  const { transitionService } = router
  onSessionEnd(() => (haveScreensEnded.value = Boolean(currentScreen.value.name)))

  transitionService.onBefore({}, (change) => {
    // Reload the screen unless this change already does so. Check `reloadState` and not `reload`, because a
    // redirect inherits only `reload`, which has no effect by itself.
    if (haveScreensEnded.value && !change.options().reloadState) return enterAnew(change)
  })
  // Start a change of screens again if the session ends during it, because its entry guards may have run for
  // the previous user.
  transitionService.onCreate({}, (change) => {
    const session = currentSession()
    change.onFinish({}, () => (session.isOver ? enterAnew(change) : undefined), { priority: -1 })
  })
  // Run this hook before the other `onSuccess` hooks, because they call `showsScreen`.
  transitionService.onSuccess({}, () => void (haveScreensEnded.value = false), { priority: 1 })
}
