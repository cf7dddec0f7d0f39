import { ENVIRONMENT } from '../config/environment'

/**
 * Constants for signing in: the keys under which the device stores data, and the values with which a router
 * state says whether it is for members or visitors.
 */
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
