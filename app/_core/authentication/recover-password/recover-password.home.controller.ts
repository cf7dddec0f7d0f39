import { useField } from '../../forms/field'
import { useForm } from '../../forms/form'
import { I18n } from '../../i18n/i18n'
import { useScreenTitle } from '../../navigation/screen-title'
import { AuthenticationInterface } from '../authentication-interface'
import { userNamePattern } from '../user-name'

/** Requests a message with a link to the new-password screen. */
export function AuthenticationRecoverPasswordHomeController() {
  useScreenTitle('AUT.RECOVER_PASSWORD.RECOVER.TITLE')
  const username = useField('', { required: true, pattern: userNamePattern })
  const form = useForm({ username }, async (entries) => {
    const language = await I18n().getLanguage()
    await AuthenticationInterface().recoverPassword(entries.username, language)
  })
  return { username, form, cancel: AuthenticationInterface().returnToLogIn }
}
