import type { Rules } from '../forms/rules'
import { Profile } from '../profile/profile'

const debounce = 1000

/**
 * Resolves to true if nobody uses an e-mail address or mobile number yet. Rejects if the request fails, so
 * that the field is marked as unchecked instead of invalid.
 */
const isUnused = (question: Promise<void>) =>
  question.then(
    () => true,
    (failure) => (failure ? Promise.reject(failure) : false),
  )

/** A rule for a form field (`useField`): the e-mail address must not be in use by anybody else. */
export const profileValidateEmail: Rules = {
  check: (email) => isUnused(Profile().validateEmail(email)),
  debounce,
}

/**
 * A rule for a form field (`useField`): the mobile number, with the chosen dial code, must not be in use by
 * anybody else.
 */
export const profileValidateMobileNumber = (dialCode: () => string): Rules => ({
  check: (number) => isUnused(Profile().validateMobileNumber(dialCode(), number)),
  debounce,
})
