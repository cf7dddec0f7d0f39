import { onMounted, ref, watch } from 'vue'
import { ENVIRONMENT } from '../../config/environment'
import { type Field, useField } from '../../forms/field'
import { useForm } from '../../forms/form'
import { reportUnexpected } from '../../http/report-unexpected'
import { router } from '../../navigation/router'
import { useScreenTitle } from '../../navigation/screen-title'
import { Profile } from '../../profile/profile'
import { setInviteCode } from '../../session/invite-code'
import { usePasswordVerifier } from '../_components/password-verifier'
import { AuthenticationInterface } from '../authentication-interface'
import type { LocationCountry } from '../authorization-records'
import { AuthorizationService } from '../authorization-service'
import { useExternalProvider } from '../external-provider'
import { EMAIL_PATTERN } from '../user-name'
import { countryOfVisitor } from './sign-up.health'

const name = { required: true, minlength: 3, maxlength: 255 }
/** A mobile number without its calling code: 4 to 15 digits, with single spaces allowed between them. */
const numberPattern = /^\d(?: ?\d){3,14}$/

export function AuthenticationSignUpHomeController() {
  useScreenTitle('AUT.SIGN_UP.TITLE')
  const given = router.globals.params
  const { headers, ...provider } = useExternalProvider()
  if (given.inviteCode) setInviteCode(given.inviteCode)
  const isAvailable = async (contact: Record<string, string>) => !(await Profile().exists(contact))

  const firstname = useField(given.firstName ?? '', name)
  const lastname = useField(given.lastName ?? '', name)

  // An e-mail address or a mobile number is required, not both.
  const email: Field = useField(given.email ?? '', {
    required: () => !mobileNumber.value,
    minlength: 3,
    maxlength: 255,
    pattern: EMAIL_PATTERN,
    check: (email) => isAvailable({ email }),
    debounce: 500,
  })
  const mobileNumber: Field = useField(given.mobileNumber ?? '', {
    required: () => !email.value,
    minlength: 3,
    maxlength: 25,
    pattern: numberPattern,
    check: (number) =>
      isAvailable({ 'mobile-country': mobileCountry.entry, 'mobile-number': number }),
    debounce: 500,
  })
  const mobileCountry: Field = useField(given.mobileCountry ?? '', {
    required: () => Boolean(mobileNumber.value),
  })
  watch(() => mobileCountry.entry, mobileNumber.recheck)

  const password = usePasswordVerifier(
    { minlength: 3, maxlength: 255, debounce: 500 },
    () => email.value,
  )
  const agreement = useField(false, { mustBeTicked: true })

  const form = useForm(
    {
      firstname,
      lastname,
      email,
      mobileCountry,
      mobileNumber,
      password: password.field,
      agreement,
    },
    (person) => AuthenticationInterface().signUp(person, headers),
  )

  const countries = ref<LocationCountry[]>([])
  onMounted(async () => {
    countries.value = (await AuthorizationService().countries().catch(reportUnexpected)) ?? []
    const own = countries.value.find(({ isoCode }) => isoCode === countryOfVisitor())
    if (own && !mobileCountry.entry) mobileCountry.entry = own.phoneCode
  })

  return {
    firstname,
    lastname,
    email,
    mobileCountry,
    mobileNumber,
    password,
    agreement,
    form,
    countries,
    ...provider,
    supportsItsme: ENVIRONMENT.authentication.supportsItsme,
  }
}
