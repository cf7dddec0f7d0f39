/*
 * Runs the dialog that adds an e-mail address or a mobile number. The chosen type decides which
 * fields are required and which contact the form builds. The country, taken from the profile or
 * picked by the user, decides how a number is validated and which dial code is saved with it. A
 * successful save closes the dialog through `handle`, while a failed one shows the reason and
 * leaves it open.
 */
import { type CountryCode, isValidPhoneNumber } from 'libphonenumber-js/min'
import { computed, shallowRef, watch } from 'vue'
import { EMAIL_PATTERN } from '../authentication/user-name'
import { Countries, type Country } from '../countries/countries'
import { useField } from '../forms/field'
import { useForm } from '../forms/form'
import { reportUnexpected } from '../http/report-unexpected'
import { translate } from '../i18n/translate'
import { Profile } from '../profile/profile'
import type { ProfileContact } from '../profile/profile-contacts'
import { currentSession } from '../session/session-lifetime'
import type { ModalHandle } from '../ui/app-modal'
import { AppToast } from '../ui/app-toast'
import { UI } from '../ui/ui'
import { alertFailure } from './alert-failure'
import { profileValidateEmail, profileValidateMobileNumber } from './contact-rules'
import { SettingsProfile } from './settings-profile'

export interface ContactDialog {
  data: ProfileContact['type']
  handle: Pick<ModalHandle<ProfileContact['type'], unknown>, 'confirm' | 'cancel'>
}

export function SettingsProfileContactsEditModalController({ data, handle }: ContactDialog) {
  const session = currentSession()
  const type = useField(data)
  const isMobile = computed(() => type.entry === 'MOBILE')
  // Empty until the profile has loaded or the user picks a country. A pick made before the profile
  // arrives is kept.
  const country = shallowRef<Country>()

  // Holds the code of `country` as a form entry, so that the form can require it. Change both
  // through `selectCountry`, or they drift apart.
  const iso2 = useField('', { required: isMobile })
  const email = useField('', {
    required: () => !isMobile.value,
    pattern: EMAIL_PATTERN,
    ...profileValidateEmail,
  })
  const number = useField('', {
    required: isMobile,
    maxlength: 20,
    pattern: {
      // The library expects country codes in capitals, such as `BE` for the stored `be`. Without a
      // country, a number in national format is invalid.
      test: (text) => isValidPhoneNumber(text, country.value?.iso2.toUpperCase() as CountryCode),
    },
    ...profileValidateMobileNumber(() => country.value?.dialCode ?? ''),
  })
  // Clears what was entered for the other type, so that no old entry or error stays behind. The
  // country is kept for a switch back to a mobile number.
  watch(isMobile, () => [email, number].forEach((field) => field.reset()))

  function selectCountry(code: string) {
    country.value = Countries().getCountry(code)
    iso2.entry = country.value?.iso2 ?? ''
    // The same digits can be valid in one country and invalid in another, and the dial code is
    // part of the check for numbers in use, so an earlier result no longer holds.
    number.recheck()
  }
  // Select the country of the user's profile. If the profile cannot be loaded, the user has to choose a
  // country.
  Profile()
    .get()
    .then((profile) => profile.country && !country.value && selectCountry(profile.country))
    .catch(reportUnexpected)

  /**
   * The countries that the user can choose: the main ones, and their own country if it is not one of them.
   */
  const countries = computed(() => {
    const main = Countries().getMainCountries()
    const own = country.value
    // Compares codes, so a country among the main ones is not listed twice. If Japan is selected
    // and is not a main country, it comes first.
    return !own || main.some((one) => one.iso2 === own.iso2) ? main : [own, ...main]
  })

  // The dialog is confirmed only after the contact is saved. If saving fails, both the toast and
  // `confirm` are skipped. The toast is not awaited, so it doesn't hold up the closing.
  const submit = UI().loading(async (contact: ProfileContact) => {
    const saved = await Profile().saveContact(contact)
    void AppToast().show(translate('SETTINGS.PREFERENCES.CONTACTS.ADD_SUCCESS'))
    handle.confirm(saved)
  })

  const form = useForm({ iso2, email, number }, (entries) => {
    const contact: ProfileContact = isMobile.value
      ? {
          type: 'MOBILE',
          value: entries.number,
          prefixValue: country.value?.dialCode,
          iso2: entries.iso2,
        }
      : { type: 'EMAIL', value: entries.email, prefixValue: '' }
    // Shows the reason and then throws the failure again, so that the form does not take the
    // submission for a success.
    return submit(contact).catch((failure) => {
      alertFailure(failure, session)
      throw failure
    })
  })

  function cancel() {
    form.reset()
    handle.cancel()
  }

  const contactTypes = SettingsProfile().getContactTypes()
  return {
    contactTypes,
    countries,
    country,
    type,
    iso2,
    email,
    number,
    form,
    selectCountry,
    cancel,
  }
}
