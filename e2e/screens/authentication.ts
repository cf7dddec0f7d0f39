import { button, field, role, text, type Screen } from './screen.ts'

// prettier-ignore
export const authentication: Screen[] = [
  { name: 'log-in', who: 'visitor', address: 'authentication', shows: button('Log In') },
  { name: 'sign-up, with its countries', who: 'visitor', address: 'authentication/sign-up', spares: ['GET /profile/v2/locations/country'], taps: ['+32'], shows: text('+351') },
  { name: 'forgotten password', who: 'visitor', address: 'authentication/recover-password', shows: role('textbox') },
  { name: 'new password', who: 'visitor', address: 'authentication/recover-password/create/0a1b2c3d-0a1b-0a1b-0a1b-0a1b2c3d4e5f', shows: field('Password') },
  { name: 'access by token', who: 'visitor', address: 'authentication/token-access', shows: role('textbox') },
  { name: 'return from the identity provider', who: 'visitor', address: 'authentication/itsme?code=unknown', needs: ['reference'], spares: ['POST /authorization/v1/oauth/itsme', 'GET /authorization/v1/actuator/health'], taps: ['Yes'], shows: field('First name') },
  { name: 'permissions', who: 'visitor', address: 'authentication/accept-permissions', shows: text('Permissions') },
  { name: 'second factor', who: 'visitor', address: 'authentication/two-factor/create', shows: text('Two-factor') },
]
