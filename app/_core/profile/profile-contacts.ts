import { OrvaneProfile } from '../data/small-services'
import { isRecord } from '../kernel/fields'
import type { Optional } from '../kernel/optional'

/** A way to reach the user. */
export type ProfileContact = {
  type: 'MOBILE' | 'EMAIL'
} & Optional<{
  /** Absent until it is saved. */
  id: number
  /** The number or the address. */
  value: string
  /** The dial code of a number. */
  prefixValue: string
  /** The country of a number, in lower case. */
  iso2: string
  primary: boolean
  verified: boolean
}>

export interface ContactGroup {
  type: ProfileContact['type']
  contacts: ProfileContact[]
}

/** Whether somebody has an e-mail address or mobile number already. */
export interface ExistsResult {
  exists: boolean
}

const place = () => OrvaneProfile().all('contacts')
const dataOf = (answer: unknown) => (isRecord(answer) ? answer.data : undefined)
const getContacts = () => place().identifiedBy('type').getList<ProfileContact>()

/** Rejects with nothing when somebody has the contact already, and with the failure when nobody can tell. */
async function validateExists(params: Record<string, string>) {
  const question = OrvaneProfile().all('exists').identifiedBy(isRecord)
  const { exists } = await question.get<Optional<ExistsResult>>(params)
  if (exists === true) throw undefined
}

/** The half of `Profile` that deals with e-mail addresses and mobile numbers. */
export const profileContacts = {
  getContacts,

  /** In the order in which the types first occur. */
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
