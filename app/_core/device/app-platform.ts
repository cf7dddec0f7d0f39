import { service } from '../kernel/service'
import { hasShell } from './shell'

interface BackAction {
  priority: number
  run(): void
}

/**
 * Handles the hardware back key. Only the action with the highest priority runs. The app's own action has
 * 100, screens with a step of their own use 101, and dialogs and the loading overlay use more.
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
    // A browser has no such key, so tests dispatch this event.
    document.addEventListener('backbutton', pressBack)
  }

  return {
    /** Returns a function that removes the action. */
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
