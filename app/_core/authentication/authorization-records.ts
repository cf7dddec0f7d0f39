import type { Optional } from '../kernel/optional'

/** The fields of the sign-up form. */
export interface SignUpPerson {
  firstname: string
  lastname: string
  email: string
  /** The country's calling code, without "+". */
  mobileCountry: string
  mobileNumber: string
  password: string
  agreement: boolean
}

/** The response to a sign-up, with the user name of the new account. */
export type CreatedPerson = Optional<{ login: string }>

export type PasswordScore = {
  /** Whether the service accepts the password. */
  valid: boolean
} & Optional<{
  /** The strength, up to 100. */
  score: number
}>

export type LocationCountry = {
  isoCode: string
  phoneCode: string
} & Optional<{
  label: string
}>

/** What the authorization service knows about a person whom the identity provider has identified. */
export type ItsmeUserInfo = Optional<{
  error: unknown
  /** The password for an account that is linked already. `reference` is its user name. */
  id: string
  reference: string
  existsonDatabase: boolean
  /** The user name of an account that is not linked yet. */
  contact: string
  firstName: string
  lastName: string
  mobileCountry: string
  mobileNumber: string
  email: string
}>
