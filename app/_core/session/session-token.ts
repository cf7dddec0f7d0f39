import type { RawParams, TransitionOptions } from '@uirouter/core'
import type { Maybe } from '../kernel/optional'

/** A token as the authorization service returns it, with the dates that the app adds. */
export interface SessionToken {
  access_token: string
  refresh_token?: Maybe<string>
  token_type?: Maybe<string>
  /** The number of seconds for which the token is valid. */
  expires_in?: Maybe<number>
  /** The time at which the app received the token, as an ISO 8601 string. */
  start_date?: string
  end_date?: string
  expires_at?: string
  /**
   * An id that the app gives to each session. It stays the same when the token is refreshed or the app
   * restarts. Sessions that an earlier version of the app has stored don't have one.
   */
  session?: string
  [field: string]: unknown
}

/** What to open after a sign-in or sign-out: a router state with its parameters, or a URL within the app. */
export type ReturnState = [name: string, params?: RawParams, options?: TransitionOptions] | string

/**
 * Adds the dates between which a token is valid. If the service doesn't say how long that is, there is no end
 * date, and the app uses the token until a service rejects it.
 */
export function parseDate(token: SessionToken): SessionToken {
  const now = Date.now()
  const end = now + Number(token.expires_in ?? Infinity) * 1000
  const end_date = Number.isFinite(end) ? new Date(end).toISOString() : undefined
  return { ...token, start_date: new Date(now).toISOString(), end_date, expires_at: end_date }
}

export const headerOf = ({ token_type, access_token }: SessionToken) =>
  `${token_type ?? 'Bearer'} ${access_token}`

export const isExpired = ({ end_date }: SessionToken) =>
  end_date !== undefined && Date.now() > Date.parse(end_date)
