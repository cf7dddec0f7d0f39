type Codes = Record<number, string[]>

const serverErrors: Codes = { 500: ['SERVER_ERROR'], 502: ['BAD_GATEWAY'], 503: ['UNKNOWN_ERROR'] }

/** The answers for which there is a text of ours, by endpoint and status. */
const known = {
  'AUTHORIZATION.TOKEN': { 200: ['SUCCESS'], 400: ['BAD_REQUEST'], ...serverErrors },
  'AUTHORIZATION.OAUTH.CHECK_TOKEN': {},
  // A sign-up tells of its later steps only: it asks here, and not at the endpoint below.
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
    // So spelled by the service.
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

/** The service tells in many ways that a user name or password is wrong; to the user it is one. */
const badCredentials = /^(200|400|401)\.BAD_CREDENTIALS(_[0-5])?$/

/** The translation key of what an endpoint answered, if it has one. */
export function feedbackKey(endpoint: FeedbackEndpoint, status: number, code: string) {
  if (endpoint === 'AUTHORIZATION.TOKEN' && badCredentials.test(`${status}.${code}`)) {
    return 'AUT.FEEDBACK.AUTHORIZATION.TOKEN.200.BAD_CREDENTIALS'
  }
  const codes: Codes = known[endpoint]
  if (!codes[status]?.includes(code)) return undefined
  return `AUT.FEEDBACK.${endpoint.replace('.OAUTH', '')}.${status}.${code}`
}
