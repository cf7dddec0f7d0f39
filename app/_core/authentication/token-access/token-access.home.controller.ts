import { useField } from '../../forms/field'
import { useForm } from '../../forms/form'
import { useScreenTitle } from '../../navigation/screen-title'
import { AuthenticationInterface } from '../authentication-interface'

const TOKEN_ACCESS_PATTERN = /^[a-zA-Z0-9]{7}$/

/**
 * Signs in people who were given a personal token. The token is their user name, and their first name is
 * the password.
 */
export function AuthenticationTokenAccessHomeController() {
  useScreenTitle('AUT.TOKEN_ACCESS.TITLE')
  const token = useField('', {
    required: true,
    minlength: 7,
    maxlength: 7,
    pattern: TOKEN_ACCESS_PATTERN,
  })
  const firstname = useField('', { required: true })
  const form = useForm({ token, firstname }, (entries) =>
    AuthenticationInterface().tokenAccess({
      username: entries.token.toLowerCase(),
      password: entries.firstname.toLowerCase(),
    }),
  )
  return { token, firstname, form }
}
