/*
 * Answers profile requests in three routers. Versions 2 and 3 take the session rule, while sign-up
 * goes without it and asks for a registration token instead. Sign-up checks the whole form before
 * it changes the shared records: it then spends the token, adds a person and adds one account for
 * each login name.
 */
import { recordBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'
import { session } from '../rules/session.ts'
import { noTenant } from '../rules/tenant.ts'
import { contacts, isTaken, phone } from './profile.contacts.ts'
import { follows } from './profile.follows.ts'
import { profilePictures } from './profile.pictures.ts'
import { profileRecords, profileRecordsV2 } from './profile.records.ts'

export const profileV3 = service(session, noTenant)
  .route('/', follows)
  .route('/', profileRecords)
  .route('/', profilePictures)
  .route('/contacts', contacts)

export const profileV2 = service(session, noTenant)
  .route('/', profileRecordsV2)
  .route('/', profilePictures)

profileV2.get('/locations/timezone', (c) => {
  if (c.req.header('Accept-Language') !== 'en') refuse(400, 'LANGUAGE_NOT_KNOWN')
  const zones = Intl.supportedValuesOf('timeZone')
  // Only the label changes: "America/New_York" stays the key and gets the value "America/New
  // York".
  return c.json(zones.map((key) => ({ key, value: key.replaceAll('_', ' ') })))
})

/**
 * Returns whether an account already uses an email address or mobile number. Two parts of the app request
 * this, each with its own spelling of the parameters.
 */
profileV3.get('/exists', (c) => {
  const { email, 'mobile-country': ours, 'mobile-number': number, ...other } = c.req.query()
  // The camel-case spelling wins if a request has both. Without a country, the number is looked up
  // with an empty one.
  const { mobileCountry = ours ?? '', mobileNumber = number } = other
  if (email === undefined && mobileNumber === undefined) refuse(400, 'BAD_REQUEST')
  // An email address takes precedence over a number. The check above ensures that there is a
  // number if there is no email address.
  return c.json({ exists: isTaken(c, email ?? phone(mobileCountry, mobileNumber ?? '')) })
})

/** The part of the profile service's version 2 with which people create an account. */
export const signUp = service(noTenant)

signUp.get('/locations/country', (c) => {
  if (c.req.header('Accept-Language') !== 'en') refuse(400, 'LANGUAGE_NOT_KNOWN')
  return c.json(c.env.records.countries)
})

signUp.post('/persons', async (c) => {
  const { registrationTokens, accounts, people } = c.env.records
  const pass = registrationTokens.indexOf(c.req.header('X-Oauth-Key') ?? '')
  if (pass < 0) refuse(401, 'INVALID_TOKEN')

  const fields = await recordBody(c)
  // Turns missing values and values of another type into '', so that the checks below only need to
  // test for empty text.
  const text = (name: string) => (typeof fields[name] === 'string' ? fields[name] : '')
  const [email, number, password] = [text('email'), text('mobileNumber'), text('password')]
  if (fields.agreement !== true || !text('firstname') || !text('lastname'))
    refuse(400, 'BAD_REQUEST')
  if (!password) refuse(412, 'PASSWORD_EMPTY')
  if (!email && !number) refuse(412, 'EMAIL_AND_MOBILE_EMPTY')
  const mobile = number && phone(text('mobileCountry'), number)
  if (email && isTaken(c, email)) refuse(409, 'EMAIL_ALREADY_EXISTS')
  if (mobile && isTaken(c, mobile)) refuse(409, 'MOBILE_ALREADY_EXISTS')

  // Spends the token only after the last check, so that people can correct a refused form and send
  // it again with the same token.
  registrationTokens.splice(pass, 1)
  // With the ids 3 and 7, the new id is 8. This needs at least one person, because Math.max() of
  // nothing is -Infinity.
  const id = Math.max(...people.map((person) => person.id)) + 1
  const name = `${text('firstname')} ${text('lastname')}`
  people.push({
    id,
    firstname: text('firstname'),
    lastname: text('lastname'),
    name,
    fullName: name,
    country: 'BE',
    defaultLanguage: 'en',
    contactEmailPrincipal: { value: email },
  })
  // The email address comes first, so it is the login in the response if the person gave both. An
  // empty one is dropped and gets no account.
  const usernames = [email.toLowerCase(), mobile].filter(Boolean)
  accounts.push(...usernames.map((username) => ({ personId: id, username, password })))
  return c.json({ login: usernames[0] }, 201)
})
