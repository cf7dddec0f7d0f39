import { verdictOf } from '../http/verdict'
import { translate } from '../i18n/translate'
import type { Lifetime } from '../kernel/lifetime'
import { errorLines } from '../ui/error-lines'
import { failureText } from '../ui/failure-text'
import { Popup } from '../ui/popup'

/** The refusals that a member can bring about, as the sign-up words them. */
const reasons: Record<string, string> = {
  FIRSTNAME_EMPTY: 'AUT.SIGN_UP.FIELDS.FIRSTNAME.ERROR.REQUIRED',
  LASTNAME_EMPTY: 'AUT.SIGN_UP.FIELDS.LASTNAME.ERROR.REQUIRED',
}

const inWords = (lines: string) =>
  lines.replace(/\b[A-Z_]+\b/g, (code) => (reasons[code] ? translate(reasons[code]) : code))

/**
 * Tells why something was not saved: in the words of the service, where it has any. The screen may
 * have gone meanwhile, but the next user hears nothing of it.
 */
export function alertFailure(failure: unknown, session: Lifetime) {
  if (session.isOver) return
  const isRefused = verdictOf(failure) === 'refused'
  const text = isRefused ? 'LOGIN_SIGN_UP_VALIDATION_FAILED' : failureText()
  void Popup().alertError({ response: inWords(errorLines(failure)) || translate(text) })
}
