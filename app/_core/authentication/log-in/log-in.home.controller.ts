import { ref } from 'vue'
import { ENVIRONMENT } from '../../config/environment'
import { useField } from '../../forms/field'
import { useForm } from '../../forms/form'
import { deviceStorage } from '../../kernel/storage'
import { router } from '../../navigation/router'
import { useScreenTitle } from '../../navigation/screen-title'
import { Authentication } from '../../session/authentication'
import { AUTHENTICATION } from '../../session/authentication-constants'
import { AuthenticationInterface } from '../authentication-interface'
import { useExternalProvider } from '../external-provider'
import { userNamePattern } from '../user-name'

export function AuthenticationLogInHomeController() {
  useScreenTitle('AUT.LOG_IN.TITLE')
  // Stop requiring a sign-in once the sign-in form is open, so that a user who leaves the form can continue
  // as a visitor.
  Authentication().setOptions({ isLoginRequired: false })
  const lastUsername = deviceStorage.getItem(AUTHENTICATION.localStorage.login) ?? ''

  const username = useField(router.globals.params.username || lastUsername, {
    required: true,
    pattern: userNamePattern,
  })
  const password = useField('', { required: true, isVerbatim: true })
  const { headers, ...provider } = useExternalProvider()
  const form = useForm({ username, password }, (credentials) =>
    AuthenticationInterface().logIn(credentials, { headers }),
  )

  return {
    username,
    password,
    passwordType: ref('password'),
    ...provider,
    form,
    supportsTokenAccess: ENVIRONMENT.authentication.supportsTokenAccess,
    supportsItsme: ENVIRONMENT.authentication.supportsItsme,
  }
}
