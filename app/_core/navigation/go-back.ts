import { scope } from '../kernel/scope'
import { AppHistory } from './app-history'

/**
 * Leaves a screen whose work is done for the one before it, with the parameters that it had. Where
 * there was none, the named one opens.
 */
export function goBack(otherwise: string) {
  const { fromState, fromParams } = scope.state
  const name = fromState.name && !fromState.abstract ? fromState.name : otherwise
  void AppHistory().goBack(-1, name, fromParams)
}
