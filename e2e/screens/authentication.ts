import { button, field, role, text, type Screen } from './screen.ts'

// prettier-ignore
export const authentication: Screen[] = [
  { name: 'log-in', who: 'visitor', address: 'authentication', landmark: button('Log In') },
  { name: 'sign-up, with its countries', who: 'visitor', address: 'authentication/sign-up', reliableRequests: ['GET /profile/v2/locations/country'], taps: ['+32'], landmark: text('+351') },
  { name: 'forgotten password', who: 'visitor', address: 'authentication/recover-password', landmark: role('textbox') },
  { name: 'new password', who: 'visitor', address: 'authentication/recover-password/create/0a1b2c3d-0a1b-0a1b-0a1b-0a1b2c3d4e5f', landmark: field('Password') },
  { name: 'access by token', who: 'visitor', address: 'authentication/token-access', landmark: role('textbox') },
  { name: 'return from the identity provider', who: 'visitor', address: 'authentication/itsme?code=unknown', requiredFields: ['reference'], reliableRequests: ['POST /authorization/v1/oauth/itsme', 'GET /authorization/v1/actuator/health'], taps: ['Yes'], landmark: field('First name') },
  { name: 'permissions', who: 'visitor', address: 'authentication/accept-permissions', landmark: text('Permissions') },
  { name: 'second factor', who: 'visitor', address: 'authentication/two-factor/create', landmark: text('Two-factor') },
]
