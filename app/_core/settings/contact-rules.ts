import type { Rules } from '../forms/rules'
import { Profile } from '../profile/profile'

const debounce = 1000

/**
 * Resolves to whether a contact is free. Rejects if the request fails, so that the field is marked as
 * unchecked instead of invalid.
 */
const isFree = (question: Promise<void>) =>
  question.then(
    () => true,
    (failure) => (failure ? Promise.reject(failure) : false),
  )

/** A rule for `useField`: nobody else uses this e-mail address. */
export const profileValidateEmail: Rules = {
  check: (email) => isFree(Profile().validateEmail(email)),
  debounce,
}

/** A rule for `useField`: nobody else uses this mobile number with the current dial code. */
export const profileValidateMobileNumber = (dialCode: () => string): Rules => ({
  check: (number) => isFree(Profile().validateMobileNumber(dialCode(), number)),
  debounce,
})
