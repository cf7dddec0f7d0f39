/** What the chain asks of the session. The session hands itself in when it starts. */
export interface SessionAccess {
  /** "Bearer" and the token; nothing while nobody is signed in. */
  getHeader(): string | undefined
  /** The token alone, for addresses that an element of the page fetches; empty for a visitor. */
  getToken(): string
  /** Whether a 401 means that the session was lost. */
  isLoginRequired(): boolean
  /** Answers a lost session: one refresh, however many requests fail. */
  logOut(isLoginRequired: boolean, tryRefresh: boolean): void
  /** The invitation code that waits for a sign-in. */
  getInviteCode(): string | undefined
  /** Tells a user whom the hub has not approved so; rejects for them. */
  isApproved(): Promise<unknown>
}

const visitor: SessionAccess = {
  getHeader: () => undefined,
  getToken: () => '',
  isLoginRequired: () => false,
  logOut: () => undefined,
  getInviteCode: () => undefined,
  isApproved: () => Promise.resolve(true),
}

let current = visitor

export const session = () => current

export function connectSession(access: SessionAccess = visitor) {
  current = access
}
