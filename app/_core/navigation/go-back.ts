import { scope } from '../kernel/scope'
import { AppHistory } from './app-history'
import { currentScreen } from './router'

/**
 * Leaves a finished screen for the previous one, with the parameters that it had. Opens the screen
 * `otherwise` if there is no previous one.
 */
export function goBack(otherwise: string) {
  const { fromState, fromParams } = scope.state
  // After a reload or a failed transition, `fromState` is the current screen itself.
  const isPrevious = fromState.name !== currentScreen.value.name
  const name = fromState.name && isPrevious && !fromState.abstract ? fromState.name : otherwise
  void AppHistory().goBack(-1, name, fromParams)
}
