import { ENVIRONMENT } from '../config/environment'

/** Constants of the session, its screens and the router states of all features. */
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
