import type { RawParams, TransitionOptions } from '@uirouter/core'

/** What a grant of the authorization service answers, with the dates that it gets on arrival. */
export interface SessionToken {
  access_token: string
  refresh_token?: string
  token_type?: string
  /** Seconds; a text when it came in an address. */
  expires_in?: number | string
  /** ISO 8601. */
  start_date?: string
  end_date?: string
  expires_at?: string
  [field: string]: unknown
}

/** Where the app goes after a sign-in or sign-out: a screen, or an address within the app. */
export type ReturnState = [name: string, params?: RawParams, options?: TransitionOptions] | string
