import type { Optional } from '../kernel/optional'

/** The fields of the sign-up form. */
export interface SignUpPerson {
  firstname: string
  lastname: string
  email: string
  /** The calling code. */
  mobileCountry: string
  mobileNumber: string
  password: string
  agreement: boolean
}

/** The answer to a sign-up: the user name with which the new person signs in. */
export type CreatedPerson = Optional<{ login: string }>

export type PasswordScore = {
  /** Whether the service accepts the password. */
  valid: boolean
} & Optional<{
  /** Up to 100. */
  score: number
}>

export type LocationCountry = {
  isoCode: string
  phoneCode: string
} & Optional<{
  label: string
}>

/** What the service knows of a person whom the outside provider has identified. */
export type ItsmeUserInfo = Optional<{
  error: unknown
  /** With `reference`, the credentials of somebody whose account is linked. */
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
