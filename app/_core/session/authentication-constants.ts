/** The names that the session, its screens and the screen states of every feature share. */
export const AUTHENTICATION = {
  localStorage: {
    login: 'X-Orvn-Authentication-Login',
    inviteCode: 'X-Orvn-Invite-Code',
  },
  stateTypePrivate: 'PRIVATE',
  stateTypePublic: 'PUBLIC',
  stateRedirectLogin: 'LOGIN',
  stateRedirectLoggedIn: 'LOGGED_IN',
} as const
