import { reactive, toRefs, watch } from 'vue'
import { EMAIL_PATTERN } from '@/_core/authentication/user-name'
import { regionName } from '@/_core/countries/region-name'
import { useField } from '@/_core/forms/field'
import { useForm } from '@/_core/forms/form'
import { scope } from '@/_core/kernel/scope'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { useContactCaptcha } from './contact-captcha'
import { sendContact } from './send-contact'

const years = ['1ST', '2ND', '3RD', '4TH', '5TH', '6TH', '7TH', '8TH', '9TH', '10TH']
/**
 * The stages of a medical career that the user can choose from, as translation keys. The form sends the keys,
 * not the translations.
 */
export const graduations = [
  ...years.map((year) => `${year}_YEAR_RESIDENT`),
  'QUALIFIED_SURGEON',
  'OTHER',
]

export function CavoraContactPageController(to: string) {
  const getCaptchaToken = useContactCaptcha()
  const required = () => useField('', { required: true })
  const fields = {
    /** A hidden field, which only bots fill in. */
    _gotcha: useField(''),
    name: required(),
    country: required(),
    email: useField('', { pattern: EMAIL_PATTERN }),
    hospital: required(),
    specialty: required(),
    graduation: required(),
    message: required(),
  }

  function resetFields(shouldReset: (field: typeof fields.name) => boolean) {
    const known = profileDefaults()
    for (const [name, field] of Object.entries(fields).filter(([, field]) => shouldReset(field))) {
      field.entry = known[name] ?? ''
      field.acceptAsInitial()
    }
  }
  // Fill in the form from the user's profile, which may load after the form is shown. Keep what the user has
  // typed by then.
  watch(
    () => scope.user,
    () => resetFields((field) => !field.isEdited),
    { immediate: true },
  )

  const form = useForm(fields, async (entries) => {
    await sendContact(to, { ...entries, 'g-recaptcha-response': await getCaptchaToken() })
    FeedbackNotifications().success('FEEDBACK_CONTACT_SUCCESS')
    resetFields(() => true)
  })
  const submit = () =>
    form.submit().catch(() => FeedbackNotifications().error('FEEDBACK_CONTACT_ERROR'))

  return { fields, form: reactive({ ...toRefs(form), submit }) }
}

function profileDefaults(): Record<string, string | null | undefined> {
  const { name, country, contactEmailPrincipal } = scope.user ?? {}
  // The profile contains the country's code, but the recipient of the email needs its name.
  return { name, country: country && regionName(country), email: contactEmailPrincipal?.value }
}
