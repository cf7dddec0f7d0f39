import { scope } from '../kernel/scope'
import { AppHistory } from './app-history'

/**
 * Leaves a finished screen for the previous one, with the parameters that it had. Opens the screen
 * `otherwise` if there is no previous one.
 */
export function goBack(otherwise: string) {
  const { fromState, fromParams } = scope.state
  const name = fromState.name && !fromState.abstract ? fromState.name : otherwise
  void AppHistory().goBack(-1, name, fromParams)
}
