import type { RawParams, TransitionOptions } from '@uirouter/core'
import type { Maybe } from '../kernel/optional'

/** What a grant of the authorization service answers, with the dates that it gets on arrival. */
export interface SessionToken {
  access_token: string
  refresh_token?: Maybe<string>
  token_type?: Maybe<string>
  /** Seconds. */
  expires_in?: Maybe<number>
  /** ISO 8601. */
  start_date?: string
  end_date?: string
  expires_at?: string
  /** Names the sign-in, through every refresh and restart. Those of earlier builds have none. */
  session?: string
  [field: string]: unknown
}

/** Where the app goes after a sign-in or sign-out: a screen, or an address within the app. */
export type ReturnState = [name: string, params?: RawParams, options?: TransitionOptions] | string

/** Without a life the token counts until a service refuses it. */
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
