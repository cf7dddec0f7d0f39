import type { Transition } from '@uirouter/core'
import { ref } from 'vue'
import { currentSession, onSessionEnd } from '../session/session-lifetime'
import { currentScreen, router } from './router'

/** From the end of a session until the next screen opens: those of its user are shown no more. */
export const haveScreensEnded = ref(false)

export const showsScreen = () => Boolean(currentScreen.value.name) && !haveScreensEnded.value

/** The same screen in place of a change, with all its guards asked again. */
export const enterAnew = (change: Transition) =>
  router.stateService.target(change.to(), change.params(), {
    location: change.options().location,
    reload: true,
  })

/** Screens end with the session in which they were opened, and so does what their guards have read. */
export function runEndScreens() {
  const { transitionService } = router
  onSessionEnd(() => (haveScreensEnded.value = Boolean(currentScreen.value.name)))

  transitionService.onBefore({}, (change) => {
    // A redirect takes over the wish to reload, but not what is to be reloaded.
    if (haveScreensEnded.value && !change.options().reloadState) return enterAnew(change)
  })
  // One that is on its way may have asked its guards for the user before.
  transitionService.onCreate({}, (change) => {
    const session = currentSession()
    change.onFinish({}, () => (session.isOver ? enterAnew(change) : undefined), { priority: -1 })
  })
  // First of all: others ask then whether a screen stands.
  transitionService.onSuccess({}, () => void (haveScreensEnded.value = false), { priority: 1 })
}
