import { useForm } from '../../forms/form'
import { router } from '../../navigation/router'
import { useScreenTitle } from '../../navigation/screen-title'
import { AuthenticationInterface } from '../authentication-interface'
import { useNewPassword } from '../_components/new-password'

/** Takes the new password of whoever followed the message. */
export function AuthenticationRecoverPasswordCreateController() {
  useScreenTitle('AUT.RECOVER_PASSWORD.CREATE.TITLE')
  const { createToken } = router.globals.params
  const password = useNewPassword()
  const form = useForm({ password: password.field }, (entries) =>
    AuthenticationInterface().changePassword(entries.password, createToken),
  )
  return { password, form, cancel: () => AuthenticationInterface().callLogIn() }
}
