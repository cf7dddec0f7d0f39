import { Connection } from '../device/connection'
import { classifyFailure, hasNothingToShow } from '../http/classify-failure'

/**
 * Returns the translation key of the message for a failed action. Pass the failure of its request: if the user
 * has no access, the message says so, and does not ask them to try again. `missing` is the message if the
 * requested data does not exist.
 */
export function failureText(failure?: unknown, missing = 'NOT_FOUND') {
  if (classifyFailure(failure) === 'missing') return missing
  if (hasNothingToShow(failure)) return 'FEEDBACK_ACCESS_DENIED'
  return Connection().isOnline() ? 'FEEDBACK_UNKNOWN_ERROR' : 'ERROR_STATE_OFFLINE_MESSAGE'
}
