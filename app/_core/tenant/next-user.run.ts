import { scope } from '../kernel/scope'
import { currentScreen } from '../navigation/router'
import { onSessionEnd, setUserFields } from '../session/session-lifetime'
import { Data } from './data'

/** A member has seen the hub with their own eyes: once they have left, it is read for who comes next. */
export function runNextUser() {
  onSessionEnd(() => {
    const { hub } = scope
    if (!hub) return
    // It stays, since every screen shows it.
    for (const field of [
      'role',
      'permissions',
      'approved',
      'administrator',
      'evaluator',
    ] as const) {
      delete hub[field]
    }
    // While the app starts, it is being read anyway.
    if (currentScreen.value.name) void readAnew()
  })
}

async function readAnew() {
  try {
    await Data().bootstrap()
  } catch {
    // Nobody waits for a list that does not come; the next address or connection asks again.
    setUserFields({ courses: scope.courses ?? [] })
    scope.doneBootstrap = false
  }
}
