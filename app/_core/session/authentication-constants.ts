import { ENVIRONMENT } from '../config/environment'

/** The names that the session, its screens and the screen states of every feature share. */
export const AUTHENTICATION = {
  localStorage: {
    login: 'X-Orvn-Authentication-Login',
    inviteCode: 'X-Orvn-Invite-Code',
    disableLogo: 'X-Orvn-Session-Storage-Disable-Logo',
  },
  stateTypePrivate: 'PRIVATE',
  stateTypePublic: 'PUBLIC',
  stateRedirectLogin: 'LOGIN',
  stateRedirectLoggedIn: 'LOGGED_IN',
  account: { logo: ENVIRONMENT.url.accountLogo, name: 'AUT.ACCOUNT.NAME' },
} as const
