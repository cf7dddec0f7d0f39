import { service } from '../kernel/service'
import { hasShell } from './shell'

interface BackAction {
  priority: number
  run(): void
}

/**
 * Handles the hardware back key. Screens and dialogs register actions for it, and only the one with the
 * highest priority runs. The app's own action has the priority 100, those of screens have 101, and those of
 * dialogs and the loading overlay have more.
 */
export const AppPlatform = service('AppPlatform', () => {
  const actions = new Set<BackAction>()

  function pressBack() {
    let first: BackAction | undefined
    for (const action of actions) if (!first || action.priority >= first.priority) first = action
    first?.run()
  }

  if (hasShell()) {
    void import('@capacitor/app').then(({ App }) => App.addListener('backButton', pressBack))
  } else {
    // Simulates the back key, which a browser does not have. Tests dispatch this event.
    document.addEventListener('backbutton', pressBack)
  }

  return {
    /** Registers an action for the back key. Returns a function that removes the action. */
    registerBackButtonAction(run: () => void, priority: number) {
      const action = { run, priority }
      actions.add(action)
      return () => void actions.delete(action)
    },
    /** Closes the app. Does nothing in a browser. */
    async exitApp() {
      if (hasShell()) await (await import('@capacitor/app')).App.exitApp()
    },
  }
})
