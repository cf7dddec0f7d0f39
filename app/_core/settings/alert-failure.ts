import { classifyFailure } from '../http/classify-failure'
import { translate } from '../i18n/translate'
import type { Lifetime } from '../kernel/lifetime'
import { errorLines } from '../ui/error-lines'
import { failureText } from '../ui/failure-text'
import { Popup } from '../ui/popup'

/**
 * The messages for error codes of the service that a member can cause. The texts are those of the sign-up
 * form.
 */
const reasons: Record<string, string> = {
  FIRSTNAME_EMPTY: 'AUT.SIGN_UP.FIELDS.FIRSTNAME.ERROR.REQUIRED',
  LASTNAME_EMPTY: 'AUT.SIGN_UP.FIELDS.LASTNAME.ERROR.REQUIRED',
}

const translateCodes = (lines: string) =>
  lines.replace(/\b[A-Z_]+\b/g, (code) => (reasons[code] ? translate(reasons[code]) : code))

/**
 * Shows why the service has not accepted what a member has entered, such as a change of their profile, in the
 * service's own words if it gives a reason. Also works when the screen has closed, but shows nothing after the
 * end of the session.
 */
export function alertFailure(failure: unknown, session: Lifetime) {
  if (session.isOver) return
  const isRefused = classifyFailure(failure) === 'refused'
  const text = isRefused ? 'LOGIN_SIGN_UP_VALIDATION_FAILED' : failureText(failure)
  void Popup().alertError({ response: translateCodes(errorLines(failure)) || translate(text) })
}
