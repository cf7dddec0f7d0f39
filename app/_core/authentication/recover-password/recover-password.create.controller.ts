import { useForm } from '../../forms/form'
import { router } from '../../navigation/router'
import { useScreenTitle } from '../../navigation/screen-title'
import { AuthenticationInterface } from '../authentication-interface'
import { usePasswordVerifier } from '../_components/password-verifier'

/** Sets a new password for a user who followed the link in the recovery message. */
export function AuthenticationRecoverPasswordCreateController() {
  useScreenTitle('AUT.RECOVER_PASSWORD.CREATE.TITLE')
  const { createToken } = router.globals.params
  const password = usePasswordVerifier()
  const form = useForm({ password: password.field }, (entries) =>
    AuthenticationInterface().changePassword(entries.password, createToken),
  )
  return { password, form, cancel: AuthenticationInterface().returnToLogIn }
}
