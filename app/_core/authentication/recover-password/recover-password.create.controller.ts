import { useForm } from '../../forms/form'
import { router } from '../../navigation/router'
import { useScreenTitle } from '../../navigation/screen-title'
import { AuthenticationInterface } from '../authentication-interface'
import { usePasswordVerifier } from '../_components/password-verifier'

/** Takes the new password of whoever followed the message. */
export function AuthenticationRecoverPasswordCreateController() {
  useScreenTitle('AUT.RECOVER_PASSWORD.CREATE.TITLE')
  const { createToken } = router.globals.params
  const password = usePasswordVerifier()
  const form = useForm({ password: password.field }, (entries) =>
    AuthenticationInterface().changePassword(entries.password, createToken),
  )
  return { password, form, cancel: AuthenticationInterface().returnToLogIn }
}
