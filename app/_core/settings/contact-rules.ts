import type { Rules } from '../forms/rules'
import { Profile } from '../profile/profile'

const debounce = 1000

/** A question that has failed says nothing of the entry: the field tells that it is unchecked. */
const isFree = (question: Promise<void>) =>
  question.then(
    () => true,
    (failure) => (failure ? Promise.reject(failure) : false),
  )

/** For `useField`: nobody else has this address. */
export const profileValidateEmail: Rules = {
  check: (email) => isFree(Profile().validateEmail(email)),
  debounce,
}

/** For `useField`: nobody else has this number, behind the dial code of the moment. */
export const profileValidateMobileNumber = (dialCode: () => string): Rules => ({
  check: (number) => isFree(Profile().validateMobileNumber(dialCode(), number)),
  debounce,
})
