/*
 * Lets signed-in users list, add, change, delete and verify their own contacts. Requests that name
 * a contact look it up among the user's own, and both adding and changing pass through the same
 * validation, which also decides whether the contact counts as verified. Responses leave out the
 * owner's id.
 */
import type { Contact } from '../records/contacts.ts'
import { recordBody } from '../rules/body.ts'
import { refuse, refuseFields } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'

/** The part of the profile service for the user's own email addresses and mobile numbers. */
export const contacts = service()

/**
 * Removes everything but digits from the number, so "470 12-34" with the country "32" becomes
 * "+324701234". The country must already consist of digits only.
 */
export const phone = (country: string, number: string) => `+${country}${number.replace(/\D/g, '')}`

const normalize = ({
  type,
  prefixValue,
  value,
}: Pick<Contact, 'type' | 'prefixValue' | 'value'>) =>
  type === 'MOBILE' ? phone(prefixValue, value) : value.toLowerCase()

/**
 * Compares normalized forms, so a mobile number must be passed as `phone` returns it. Usernames of
 * accounts count as taken too.
 */
export const isTaken = ({ env: { records } }: Context, contact: string) =>
  [
    ...records.accounts.map(({ username }) => username),
    ...records.contacts.map(normalize),
  ].includes(contact.toLowerCase())

const show = ({ personId: _, ...contact }: Contact) => contact

function ownContacts(c: Context) {
  const { id } = signedIn(c)
  return c.env.records.contacts.filter(({ personId }) => personId === id)
}

/**
 * Somebody else's contact gets the same 404 as an unknown id.
 */
const requestedContact = (c: Context) =>
  ownContacts(c).find(({ id }) => String(id) === c.req.param('id')) ??
  refuse(404, 'CONTACT_NOT_FOUND')

async function readContact(c: Context, before?: Contact) {
  const { type, value, prefixValue = '', iso2 = '' } = await recordBody(c)
  if (type !== 'EMAIL' && type !== 'MOBILE') refuseFields('TYPE_INVALID')
  if (typeof value !== 'string' || !value) refuseFields('VALUE_EMPTY')
  if (type === 'MOBILE' && !prefixValue) refuseFields('PREFIX_EMPTY')
  const contact = { type, value, prefixValue: String(prefixValue), iso2: String(iso2) } as const
  // A contact that stays the same must skip the check for duplicates, since it would find itself.
  // A change of only capitals or spacing counts as the same and keeps `verified`, while a new
  // value has to be verified again.
  const isNew = !before || normalize(before) !== normalize(contact)
  if (isNew && isTaken(c, normalize(contact))) refuseFields('CONTACT_ALREADY_EXISTS')
  return { ...contact, verified: !isNew && before.verified }
}

contacts.get('/', (c) => c.json(ownContacts(c).map(show)))

contacts.post('/', async (c) => {
  const all = c.env.records.contacts
  // The 0 makes the first id 1 when there are no contacts.
  const id = Math.max(0, ...all.map((one) => one.id)) + 1
  const contact = { id, personId: signedIn(c).id, primary: false, ...(await readContact(c)) }
  all.push(contact)
  return c.json({ data: show(contact) }, 201)
})

contacts.put('/:id', async (c) => {
  const contact = requestedContact(c)
  // `readContact` refuses bad input before anything is assigned, and its result has no `id`,
  // `personId` or `primary`, so those stay as they are.
  return c.json({ data: show(Object.assign(contact, await readContact(c, contact))) })
})

contacts.delete('/:id', (c) => {
  const contact = requestedContact(c)
  if (contact.primary) refuseFields('CONTACT_IS_PRIMARY')
  c.env.records.contacts = c.env.records.contacts.filter((one) => one !== contact)
  return c.json({ data: show(contact) })
})

/**
 * Marks an email address or mobile number as verified at once, because the platform cannot send a
 * verification message.
 */
contacts.post('/:id/verify', (c) =>
  c.json({ data: show(Object.assign(requestedContact(c), { verified: true })) }),
)
