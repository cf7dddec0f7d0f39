import { scope } from '../kernel/scope'
import { currentScreen } from '../navigation/router'
import { onSessionEnd, setUserFields } from '../session/session-lifetime'
import { Data } from './data'

/** Reloads the hub after a session has ended, because its data depends on the user. */
export function runNextUser() {
  onSessionEnd(() => {
    const { hub } = scope
    if (!hub) return
    // Keep the hub itself, because every screen shows it.
    for (const field of [
      'role',
      'permissions',
      'approved',
      'administrator',
      'evaluator',
    ] as const) {
      delete hub[field]
    }
    // While the app starts, the hub is being loaded anyway.
    if (currentScreen.value.name) void readAnew()
  })
}

async function readAnew() {
  try {
    await Data().bootstrap()
  } catch {
    // Set a list, so that no widget waits for it. The next URL or reconnection loads the hub again.
    setUserFields({ courses: scope.courses ?? [] })
    scope.doneBootstrap = false
  }
}
