import { ENVIRONMENT } from '../config/environment'
import { http } from '../http/client'
import { shortTimeout } from '../http/timeout'
import { aList, aRecord, type Expectation, hasText, optionalList } from '../http/expectations'
import { HttpFailure, type RequestOptions } from '../http/request'
import { isRecord, pickFields } from '../kernel/fields'
import { service } from '../kernel/service'
import { fetchCipher } from '../session/pass-phrase-cipher'
import type { SessionToken } from '../session/session-token'
import type {
  CreatedPerson,
  ItsmeUserInfo,
  LocationCountry,
  PasswordScore,
  SignUpPerson,
} from './authorization-records'
import { showMessage, withFeedback } from './feedback'

const { authorizationV1, profileV2 } = ENVIRONMENT.api
const { clientId, clientSecret } = ENVIRONMENT.authentication

export type Headers = Record<string, string>

/**
 * Request options: don't send the session's token, so that a response with status 401 does not affect the
 * session.
 */
const noSession = { hasAuthentication: false }
const client = () => ({ Authorization: `Basic ${btoa(`${clientId}:${clientSecret}`)}` })
const form = (fields: Record<string, string>) => new URLSearchParams(fields)

/**
 * Checks the response to a request for a session token. The response may be a record with an `error` field,
 * because the service may report a refusal with status 200.
 */
const tokenOrRefusal = aRecord<SessionToken>(
  (item) => hasText('access_token')(item) || (isRecord(item) && Boolean(item.error)),
)

/**
 * Expects the registration token as plain text. Rejects a text that cannot be sent in a header, such as
 * HTML.
 */
const aBareToken: Expectation<string> = (body) =>
  typeof body === 'string' && /^(?!null$)[^\s<{[]+$/.test(body.trim()) ? body : undefined

type Options = Pick<RequestOptions, 'headers' | 'timeout' | 'ignoreHttpQueue'>

async function grant(path: string, fields: Record<string, string>, options: Options = {}) {
  const answer = await http.post(`${authorizationV1}/oauth/${path}`, form(fields), {
    ...noSession,
    headers: client(),
    expects: tokenOrRefusal,
    ...options,
  })
  const { status, request, data } = answer
  if (data.error) throw new HttpFailure('No token was granted', request, status, data)
  // Load the cipher before the token is returned, because the caller stores the token encrypted.
  await fetchCipher()
  return answer
}

/** Requests to the authorization service, and those to the profile service that a sign-up needs. */
export const AuthorizationService = service('AuthorizationService', () => ({
  doLogIn: (username: string, password: string, headers?: Headers) =>
    withFeedback(
      'AUTHORIZATION.TOKEN',
      grant(
        'token',
        { username, password, grant_type: 'password' },
        { headers: { ...client(), ...headers } },
      ),
    ),

  /**
   * Exchanges a refresh token. The timeout is long, because a refresh token may be valid only once and
   * the response contains the next one. Does not block buttons, because other requests wait for the new token.
   */
  doRefreshSession: async (refresh_token: string) =>
    (
      await grant(
        'token',
        { grant_type: 'refresh_token', refresh_token },
        { timeout: 120_000, ignoreHttpQueue: true },
      )
    ).data,

  /** Validates a token. The timeout is short, because the start of the app waits for the response. */
  async checkToken(token: string) {
    try {
      return (await grant('check_token', { token }, { timeout: shortTimeout })).data
    } catch (failure) {
      if (failure instanceof HttpFailure) showMessage('AUTHORIZATION.OAUTH.CHECK_TOKEN', failure)
      throw failure
    }
  },

  async exchangeItsmeCode(code: string, redirectUri: string) {
    const url = `${authorizationV1}/oauth/itsme`
    const expects = aRecord<ItsmeUserInfo>(isRecord)
    return (await http.post(url, { code, redirectUri }, { expects })).data
  },

  async scorePassword(password: string, email?: string) {
    const url = `${authorizationV1}/oauth/password_validator`
    const { data } = await http.post(
      url,
      { email: email || undefined, password },
      { ...noSession, headers: client(), expects: aRecord<PasswordScore>('valid') },
    )
    return { ...data, score: Math.min(100, data.score ?? 0) }
  },

  /** Fetches the registration token, which `doCreatePerson` needs. */
  doRetrieveToken: (headers?: Headers) =>
    withFeedback(
      'AUTHORIZATION.TOKEN.REGISTRATION',
      http.get(`${authorizationV1}/token/registration`, {
        ...noSession,
        headers: { 'X-Orvn-Client': clientId, ...headers },
        responseType: 'text',
        expects: aBareToken,
      }),
    ),

  /** Creates an account. Returns undefined if the response has no record of it. */
  async doCreatePerson(
    person: SignUpPerson,
    registrationToken: string,
  ): Promise<CreatedPerson | undefined> {
    // Leave out empty fields: two accounts with an empty e-mail address would count as duplicates.
    const filled = pickFields(person, (_, value) => value !== '')
    const request = http.post(`${profileV2}/persons`, filled, {
      ...noSession,
      headers: { 'X-Oauth-Key': registrationToken },
      expects: optionalList<CreatedPerson>(isRecord),
    })
    return (await withFeedback('PROFILE.PERSONS', request))[0]
  },

  /**
   * Requests a message with a link for choosing a new password. `address` is the URL of the link, with
   * "%s" in place of the token.
   */
  doRecoverPassword: (username: string, lang: string, address: string) =>
    withFeedback(
      'AUTHORIZATION.PROFILE.PASSWORD.REQUEST',
      http.post(
        `${authorizationV1}/profile/password/request`,
        form({ username, lang, client_id: clientId, change_password_url: address }),
        noSession,
      ),
    ),

  doChangePassword: (password: string, token: string) =>
    withFeedback(
      'AUTHORIZATION.PROFILE.PASSWORD.RESET',
      http.post(`${authorizationV1}/profile/password/reset`, form({ password, token }), noSession),
    ),

  countries: async () =>
    (
      await http.get(`${profileV2}/locations/country`, {
        headers: { 'Accept-Language': 'en' },
        hasRetry: true,
        expects: aList<LocationCountry>(['isoCode', 'phoneCode']),
      })
    ).data,

  /** Returns the ISO code of the country that the request comes from. Rejects if the service is down. */
  async getHealth(): Promise<string | undefined> {
    const url = `${authorizationV1}/actuator/health`
    const { headers } = await http.get(url, { headers: { 'Accept-Language': 'en' } })
    // Return the country code in upper case, because some services send it in lower case.
    return headers.get('x-orvn-country')?.toUpperCase()
  },
}))
