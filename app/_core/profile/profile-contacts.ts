import { OrvaneProfile } from '../data/small-services'
import { isRecord } from '../kernel/fields'
import type { Optional } from '../kernel/optional'

/** An e-mail address or mobile number of the user. */
export type ProfileContact = {
  type: 'MOBILE' | 'EMAIL'
} & Optional<{
  /** The id of the contact. Absent until the contact is saved. */
  id: number
  /** The mobile number or the e-mail address. */
  value: string
  /** The dial code of a mobile number. Absent for an e-mail address. */
  prefixValue: string
  /** The country code of a mobile number, in lower case. */
  iso2: string
  primary: boolean
  verified: boolean
}>

export interface ContactGroup {
  type: ProfileContact['type']
  contacts: ProfileContact[]
}

/** The response that says whether somebody uses an e-mail address or mobile number already. */
export interface ExistsResult {
  exists: boolean
}

const place = () => OrvaneProfile().all('contacts')
const dataOf = (answer: unknown) => (isRecord(answer) ? answer.data : undefined)
const getContacts = () => place().identifiedBy('type').getList<ProfileContact>()

/**
 * Checks that nobody uses an e-mail address or mobile number yet. Rejects with undefined if somebody does, or
 * with the error if the request fails.
 */
async function validateExists(params: Record<string, string>) {
  const question = OrvaneProfile().all('exists').identifiedBy(isRecord)
  const { exists } = await question.get<Optional<ExistsResult>>(params)
  if (exists === true) throw undefined
}

/** The part of `Profile` that handles e-mail addresses and mobile numbers. */
export const profileContacts = {
  getContacts,

  /**
   * Returns the user's contacts in groups, one for each type, in the order in which the types first occur.
   */
  async getGroupedContacts(): Promise<ContactGroup[]> {
    const all = await getContacts()
    const types = [...new Set(all.map(({ type }) => type))]
    return types.map((type) => ({ type, contacts: all.filter((one) => one.type === type) }))
  },

  saveContact: (contact: ProfileContact) =>
    (contact.id ? place().of(contact).put(contact) : place().post(contact)).then(dataOf),
  verifyContact: (contact: ProfileContact) =>
    contact.id ? place().of(contact).all('verify').post(undefined).then(dataOf) : undefined,
  removeContact: (contact: ProfileContact) =>
    contact.id ? place().of(contact).remove().then(dataOf) : undefined,

  validateExists,
  validateEmail: (email: string) => validateExists({ email }),
  validateMobileNumber: (mobileCountry: string, mobileNumber: string) =>
    validateExists({ mobileCountry, mobileNumber: mobileNumber.replace(/\D/g, '') }),
}
