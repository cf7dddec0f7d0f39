import { EMAIL_PATTERN } from '@/_core/authentication/user-name'
import type { RegistrationSubField, Webinar } from '@/_core/data/records/webinar'
import { formatModel } from '@/_core/forms/format-model'
import { scope } from '@/_core/kernel/scope'

/** A field of the registration form: a standard field, one defined by the organisers, or a sub-field. */
export type Definition = RegistrationSubField & { value?: unknown }

type Ordered = RegistrationSubField & { type: string; order: number }

const standardField = (key: string, order: number, pattern?: RegExp): Ordered => ({
  type: 'text',
  name: `SETTINGS.PROFILE.MAIN.${key}.LABEL`,
  placeholder: `SETTINGS.PROFILE.MAIN.${key}.PLACEHOLDER`,
  required: true,
  pattern: pattern?.source,
  order,
})

/**
 * Returns the fields of the registration form: name and email address (filled in for members), then the
 * organisers' text fields, then their selects.
 */
export function definitionsOf({ registrationFields }: Webinar): Definition[] {
  const definitions: Record<string, Ordered> = {
    firstname: standardField('FIRST_NAME', 0),
    lastname: standardField('LAST_NAME', 1),
    email: standardField('EMAIL', 1, EMAIL_PATTERN),
  }
  for (const { name, label, placeholder, required, values, help, fields } of registrationFields ??
    []) {
    const kind = values ? { type: 'select', order: 3 } : { type: 'text', order: 1 }
    const texts = { name: label ?? name, placeholder, help }
    definitions[`metadata.${name}`] = { ...kind, ...texts, required, values, fields }
  }

  const user = scope.isLogged ? scope.user : undefined
  const email = user?.contactEmailPrincipal?.value
  return formatModel({ ...user, ...(email && { email }) }, definitions)
}
