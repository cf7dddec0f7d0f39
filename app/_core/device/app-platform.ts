import { service } from '../kernel/service'
import { hasShell } from './shell'

interface BackAction {
  priority: number
  run(): void
}

/**
 * The hardware back key. Only the action with the highest priority runs: 100 is the app's own,
 * screens with a step of their own take 101, dialogs and the loading overlay more.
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
    // A browser has no such key; tests press it with this event.
    document.addEventListener('backbutton', pressBack)
  }

  return {
    /** Returns the function that takes the action away again. */
    registerBackButtonAction(run: () => void, priority: number) {
      const action = { run, priority }
      actions.add(action)
      return () => void actions.delete(action)
    },
    /** A browser keeps its page. */
    async exitApp() {
      if (hasShell()) await (await import('@capacitor/app')).App.exitApp()
    },
  }
})
