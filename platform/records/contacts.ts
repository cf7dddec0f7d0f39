import { people } from './people.ts'

export interface Contact {
  id: number
  personId: number
  type: 'EMAIL' | 'MOBILE'
  value: string
  prefixValue: string
  iso2: string
  primary: boolean
  verified: boolean
}

/**
 * The email addresses and mobile numbers of all people. At first, everybody has only the email address with
 * which they sign in.
 */
export const contacts: Contact[] = people.map(
  ({ id, contactEmailPrincipal: { value } }, index) => ({
    id: index + 1,
    personId: id,
    type: 'EMAIL',
    value,
    prefixValue: '',
    iso2: '',
    primary: true,
    verified: true,
  }),
)
