import type { Optional } from '../kernel/optional'

/** The fields of the sign-up form. */
export interface SignUpPerson {
  firstname: string
  lastname: string
  email: string
  /** The calling code of the mobile number's country, without "+". */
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
  /** The strength of the password, from 0 to 100. */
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
  /**
   * The password with which the app signs the person in. Only present if their account is already linked
   * to the provider. `reference` is then the user name.
   */
  id: string
  reference: string
  existsonDatabase: boolean
  /** The user name of the person's account if it is not linked to the identity provider yet. */
  contact: string
  firstName: string
  lastName: string
  mobileCountry: string
  mobileNumber: string
  email: string
}>
