import type { LoadView, ScreenState } from '../navigation/router'
import { canAccess } from './can-access'
import {
  isLogged,
  userHasQuickAccess,
  userHasQuickAccessInverse,
} from './quick-access/quick-access.guards'
import { health } from './sign-up/sign-up.health'

const resetToken = '[0-9a-zA-Z]{8}(?:-[0-9a-zA-Z]{4}){3}-[0-9a-zA-Z]{12}'

/**
 * Shows a screen's view within the common frame of the sign-in screens, however deeply its state is
 * nested.
 */
const content = (load: LoadView) => ({ 'content@app.authentication': load })

export const authenticationStates: ScreenState[] = [
  {
    name: 'app.authentication',
    abstract: true,
    url: '/authentication',
    views: { '@': () => import('./authentication.mobile.vue') },
  },
  {
    name: 'app.authentication.home',
    url: '?provider&providerError&reference&username',
    guards: { canAccess },
    views: content(() => import('./log-in/log-in.home.mobile.vue')),
  },

  { name: 'app.authentication.signUp', abstract: true, url: '/sign-up' },
  {
    name: 'app.authentication.signUp.home',
    url: '?reference&provider&firstName&lastName&mobileCountry&mobileNumber&email&inviteCode',
    guards: { canAccess, health },
    views: content(() => import('./sign-up/sign-up.home.mobile.vue')),
  },

  { name: 'app.authentication.recoverPassword', abstract: true, url: '/recover-password' },
  {
    name: 'app.authentication.recoverPassword.home',
    url: '',
    guards: { canAccess },
    views: content(() => import('./recover-password/recover-password.home.mobile.vue')),
  },
  {
    name: 'app.authentication.recoverPassword.create',
    url: `/create/{createToken:${resetToken}}`,
    guards: { canAccess },
    views: content(() => import('./recover-password/recover-password.create.mobile.vue')),
  },

  { name: 'app.authentication.tokenAccess', abstract: true, url: '/token-access' },
  {
    name: 'app.authentication.tokenAccess.home',
    url: '',
    guards: { canAccess },
    views: content(() => import('./token-access/token-access.home.mobile.vue')),
  },

  { name: 'app.authentication.itsme', abstract: true, url: '/itsme' },
  {
    name: 'app.authentication.itsme.home',
    url: '?code&error&state',
    views: content(() => import('./itsme/itsme.home.mobile.vue')),
  },

  {
    name: 'app.authentication.quickAccess',
    abstract: true,
    url: '/quick-access',
    guards: { isLogged },
  },
  {
    name: 'app.authentication.quickAccess.home',
    url: '',
    guards: { userHasQuickAccess },
    views: content(() => import('./quick-access/quick-access.home.mobile.vue')),
  },
  {
    name: 'app.authentication.quickAccess.create',
    url: '/create',
    guards: { userHasQuickAccessInverse },
    views: content(() => import('./quick-access/quick-access.create.mobile.vue')),
  },
  {
    name: 'app.authentication.quickAccess.destroy',
    url: '/destroy',
    guards: { userHasQuickAccess },
    views: content(() => import('./quick-access/quick-access.destroy.mobile.vue')),
  },

  { name: 'app.authentication.acceptPermissions', abstract: true, url: '/accept-permissions' },
  {
    name: 'app.authentication.acceptPermissions.home',
    url: '',
    views: content(() => import('./accept-permissions/accept-permissions.home.mobile.vue')),
  },

  { name: 'app.authentication.twoFactor', abstract: true, url: '/two-factor' },
  {
    name: 'app.authentication.twoFactor.create',
    url: '/create',
    views: content(() => import('./two-factor/two-factor.create.mobile.vue')),
  },
  {
    name: 'app.authentication.twoFactor.home',
    url: '',
    views: content(() => import('./two-factor/two-factor.home.mobile.vue')),
  },
]
