import { reportUnexpected } from '../http/report-unexpected'
import { scope } from '../kernel/scope'
import { currentScreen } from '../navigation/router'
import { onSessionEnd, setUserFields } from '../session/session-lifetime'
import { Data } from './data'

/** Reloads the hub after a session has ended, because its data depends on the user. */
export function runNextUser() {
  onSessionEnd(() => {
    const { hub } = scope
    if (!hub) return
    // Delete only the user's roles and permissions from the hub. The rest must stay, because every screen
    // shows it.
    for (const field of [
      'role',
      'permissions',
      'approved',
      'administrator',
      'evaluator',
    ] as const) {
      delete hub[field]
    }
    // Don't reload the hub while the app starts, because it is being loaded anyway.
    if (currentScreen.value.name) void reloadHub()
  })
}

async function reloadHub() {
  try {
    await Data().bootstrap()
  } catch (failure) {
    reportUnexpected(failure)
    // Set a list of courses even if it is empty, so that no widget waits for it. The next URL or reconnection
    // loads the hub again.
    setUserFields({ courses: scope.courses ?? [] })
    scope.doneBootstrap = false
  }
}
