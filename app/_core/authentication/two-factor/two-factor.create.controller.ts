import encodeQR from 'qr'
import { computed, ref } from 'vue'
import { scope } from '../../kernel/scope'
import { router } from '../../navigation/router'
import { useScreenTitle } from '../../navigation/screen-title'
import { AuthenticationInterface } from '../authentication-interface'

/** Lets the user choose a second factor. The key for an authenticator is given by whoever opens it. */
export function AuthenticationTwoFactorCreateController() {
  useScreenTitle('AUT.TWO_FACTOR.TITLE')
  const sharedKey: string | null = router.globals.params.sharedKey
  const method = ref<'email' | 'authenticator'>('email')
  const email = computed(() => scope.user?.contactEmailPrincipal?.value ?? '')

  /** What an authenticator reads with the camera. */
  const picture = computed(() => {
    if (!sharedKey || method.value !== 'authenticator') return undefined
    const label = encodeURIComponent(`Orvane (${email.value})`)
    return encodeQR(`otpauth://totp/${label}?secret=${sharedKey}`, 'data-url', { ecc: 'medium' })
  })

  function proceed() {
    if (method.value === 'email') return AuthenticationInterface().endLogIn()
    return router.stateService.go('app.authentication.twoFactor.home', { sharedKey })
  }
  return { sharedKey, method, email, picture, proceed, skip: AuthenticationInterface().endLogIn }
}
