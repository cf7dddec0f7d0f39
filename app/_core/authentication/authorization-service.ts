import { ENVIRONMENT } from '../config/environment'
import { http } from '../http/client'
import { shortPatience } from '../http/end-of-patience'
import { aList, aRecord, type Expectation, hasText, whatIsTold } from '../http/expectations'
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

/** These requests concern nobody's session, also while there is one. */
const noSession = { hasAuthentication: false }
const client = () => ({ Authorization: `Basic ${btoa(`${clientId}:${clientSecret}`)}` })
const form = (fields: Record<string, string>) => new URLSearchParams(fields)

/** The token endpoints may say 200 and mean no. */
const tokenOrRefusal = aRecord<SessionToken>(
  (item) => hasText('access_token')(item) || (isRecord(item) && Boolean(item.error)),
)

/** It comes as plain text, and goes on in a header. */
const aBareToken: Expectation<string> = (body) =>
  typeof body === 'string' && /^(?!null$)[^\s<{[]+$/.test(body.trim()) ? body : undefined

type Options = Pick<RequestOptions, 'headers' | 'timeout'>

async function grant(path: string, fields: Record<string, string>, options: Options = {}) {
  const answer = await http.post(`${authorizationV1}/oauth/${path}`, form(fields), {
    ...noSession,
    headers: client(),
    expects: tokenOrRefusal,
    ...options,
  })
  const { status, request, data } = answer
  if (data.error) throw new HttpFailure('No token was granted', request, status, data)
  // Whoever asked will store it.
  await fetchCipher()
  return answer
}

/** The authorization service, and what a sign-up asks of the profile service. */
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

  /** Given up late: a refresh token may be good only once, and the answer holds the next one. */
  doRefreshSession: async (refresh_token: string) =>
    (await grant('token', { grant_type: 'refresh_token', refresh_token }, { timeout: 120_000 }))
      .data,

  /** The app starts with this one, and goes on by itself where the service says nothing. */
  async checkToken(token: string) {
    try {
      return (await grant('check_token', { token }, { timeout: shortPatience })).data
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

  /** With this token a person can be created. */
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

  /** Gives what the service tells of them, which may be nothing. */
  async doCreatePerson(
    person: SignUpPerson,
    registrationToken: string,
  ): Promise<CreatedPerson | undefined> {
    // An empty address would be one that the next person has too.
    const filled = pickFields(person, (_, value) => value !== '')
    const request = http.post(`${profileV2}/persons`, filled, {
      ...noSession,
      headers: { 'X-Oauth-Key': registrationToken },
      expects: whatIsTold<CreatedPerson>(isRecord),
    })
    return (await withFeedback('PROFILE.PERSONS', request))[0]
  },

  /** `address` is where the message leads, with "%s" in place of the token. */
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

  /** The country from which the app asks; also tells whether the service is there at all. */
  async getHealth(): Promise<string | undefined> {
    const url = `${authorizationV1}/actuator/health`
    const { headers } = await http.get(url, { headers: { 'Accept-Language': 'en' } })
    // In the header of that name, the hub service writes small letters.
    return headers.get('x-orvn-country')?.toUpperCase()
  },
}))
