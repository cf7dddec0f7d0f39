type Codes = Record<number, string[]>

const serverErrors: Codes = { 500: ['SERVER_ERROR'], 502: ['BAD_GATEWAY'], 503: ['UNKNOWN_ERROR'] }

/** The response codes that have a translated message, by endpoint and status. */
const known = {
  'AUTHORIZATION.TOKEN': { 200: ['SUCCESS'], 400: ['BAD_REQUEST'], ...serverErrors },
  'AUTHORIZATION.OAUTH.CHECK_TOKEN': {},
  // The request for a registration token, with which a sign-up begins, has no messages: only the later
  // requests report a success.
  'AUTHORIZATION.TOKEN.REGISTRATION': {},
  'AUTHORIZATION.OAUTH.TOKEN.REGISTRATION': {
    200: ['SUCCESS'],
    400: ['BAD_REQUEST'],
    ...serverErrors,
  },
  'AUTHORIZATION.PROFILE.PASSWORD.REQUEST': {
    200: ['SUCCESS'],
    400: ['BAD_REQUEST'],
    404: ['USER_NOT_FOUND', 'CONTACT_NOT_FOUND'],
    405: ['TEMPLATE_IS_NOT_VALID'],
    ...serverErrors,
  },
  'AUTHORIZATION.PROFILE.PASSWORD.RESET': {
    200: ['SUCCESS'],
    400: ['BAD_REQUEST'],
    404: ['TOKEN_NOT_FOUND', 'USER_NOT_FOUND'],
    // The service's code for a weak password is spelled "WEEK" instead of "WEAK", so don't correct it.
    412: ['PASSWORD_TOO_WEEK'],
    ...serverErrors,
  },
  'PROFILE.PERSONS': {
    201: ['CREATED'],
    400: ['BAD_REQUEST', 'UNKNOWN_ERROR'],
    409: ['EMAIL_ALREADY_EXISTS', 'MOBILE_ALREADY_EXISTS'],
    412: ['PASSWORD_EMPTY', 'EMAIL_AND_MOBILE_EMPTY'],
    ...serverErrors,
  },
} satisfies Record<string, Codes>

export type FeedbackEndpoint = keyof typeof known

/** All the ways in which the service reports a wrong user name or password. They share one message. */
const badCredentials = /^(200|400|401)\.BAD_CREDENTIALS(_[0-5])?$/

/** Returns the translation key for a response code, or undefined if the code has none. */
export function feedbackKey(endpoint: FeedbackEndpoint, status: number, code: string) {
  if (endpoint === 'AUTHORIZATION.TOKEN' && badCredentials.test(`${status}.${code}`)) {
    return 'AUT.FEEDBACK.AUTHORIZATION.TOKEN.200.BAD_CREDENTIALS'
  }
  const codes: Codes = known[endpoint]
  if (!codes[status]?.includes(code)) return undefined
  return `AUT.FEEDBACK.${endpoint.replace('.OAUTH', '')}.${status}.${code}`
}
