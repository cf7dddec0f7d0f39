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

export interface PasswordScore {
  /** Up to 100. */
  score: number
  /** Whether the service accepts the password. */
  valid?: boolean
}

export interface LocationCountry {
  isoCode: string
  phoneCode: string
  label: string
}

/** What the service knows of a person whom the outside provider has identified. */
export interface ItsmeUserInfo {
  error?: unknown
  /** With `reference`, the credentials of somebody whose account is linked. */
  id?: string
  reference?: string
  existsonDatabase?: boolean
  /** The user name of an account that is not linked yet. */
  contact?: string
  firstName?: string
  lastName?: string
  mobileCountry?: string
  mobileNumber?: string
  email?: string
}
