import type { RawParams, TransitionOptions } from '@uirouter/core'
import type { Maybe } from '../kernel/optional'

/** A response of the token endpoint, with the dates that the app adds to it. */
export interface SessionToken {
  access_token: string
  refresh_token?: Maybe<string>
  token_type?: Maybe<string>
  /** The lifetime of the token, in seconds. */
  expires_in?: Maybe<number>
  /** The time at which the app received the token, as an ISO 8601 string. */
  start_date?: string
  end_date?: string
  expires_at?: string
  /** An id that stays the same through every refresh and restart. Sessions of earlier builds have none. */
  session?: string
  [field: string]: unknown
}

/** Where the app goes after a sign-in or sign-out: a router state, or a URL within the app. */
export type ReturnState = [name: string, params?: RawParams, options?: TransitionOptions] | string

/**
 * Adds to a token the dates from which and until which it is valid. Without `expires_in` it gets no end date,
 * and is used until a service refuses it.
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
