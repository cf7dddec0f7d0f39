import { translate } from '../i18n/translate'
import type { Lifetime } from '../kernel/lifetime'
import { errorLines } from '../ui/error-lines'
import { failureText } from '../ui/failure-text'
import { Popup } from '../ui/popup'

/**
 * Tells why something was not saved: in the words of the service, where it has any. The screen may
 * have gone meanwhile, but the next user hears nothing of it.
 */
export function alertFailure(failure: unknown, session: Lifetime) {
  if (session.isOver) return
  void Popup().alertError(errorLines(failure) ? failure : { response: translate(failureText()) })
}
