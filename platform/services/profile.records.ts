import type { Person } from '../records/people.ts'
import { recordBody } from '../rules/body.ts'
import { paged } from '../rules/paging.ts'
import { refuse, refuseFields } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'

/**
 * The part of the profile service for complete profiles. Signed-in users can read all profiles, and change
 * their own.
 */
export const profileRecords = service()

/**
 * Returns a profile as the service sends it. The query parameter `data` names the optional parts, such as the
 * biography.
 */
function show(c: Context, { biography, contactEmailPrincipal, ...person }: Person) {
  const parts = c.req.queries('data') ?? []
  return {
    ...person,
    ...(parts.includes('BIOGRAPHY') && { biography }),
    ...(parts.includes('CONTACTS') && { contactEmailPrincipal }),
  }
}

/**
 * Saves the user's profile. Overwrites every field that the request contains, even if the app sends an
 * outdated value.
 */
async function store(c: Context) {
  const person = signedIn(c)
  const record = await recordBody(c)
  if (record.id !== person.id) refuseFields('ID_INVALID')
  Object.assign(person, record)
  person.name = person.fullName = `${person.firstname} ${person.lastname}`
  return person
}

/**
 * Returns the user's own profile. As with the real service, browsers may cache the response, although the
 * same URL returns a different profile for each user.
 */
profileRecords.get('/', (c) => {
  c.header('Cache-Control', 'private, max-age=600')
  return c.json(show(c, signedIn(c)))
})

profileRecords.get('/profiles', (c) => {
  signedIn(c)
  const q = c.req.query('q')?.toLowerCase() ?? ''
  const found = c.env.records.people.filter(({ name }) => name.toLowerCase().includes(q))
  const shown = found.map((person) => show(c, person))
  return paged(c, shown, 'id: ASC')
})

profileRecords.get('/profiles/:id{\\d+}', (c) => {
  signedIn(c)
  const person = c.env.records.people.find(({ id }) => String(id) === c.req.param('id'))
  return c.json(show(c, person ?? refuse(404, 'PROFILE_NOT_FOUND')))
})

profileRecords.on('PUT', ['/:id{\\d+}', '/profiles/:id{\\d+}'], async (c) => {
  if (c.req.param('id') !== String(signedIn(c).id)) refuse(403, 'FORBIDDEN')
  return c.json(show(c, await store(c)))
})

for (const picture of ['avatar', 'cover'] as const) {
  profileRecords.put(`/me/${picture}`, async (c) => {
    const person = signedIn(c)
    const { id } = await recordBody(c)
    const file = c.env.records.files.find((one) => one.id === id)
    person[picture] = file?.type === 'IMAGE' ? file.id : refuseFields('FILE_NOT_AN_IMAGE')
    return c.json({ response: 'OK' })
  })
}

/** The part of the profile service's version 2 that saves the user's own profile. */
export const profileRecordsV2 = service()

profileRecordsV2.put('/', async (c) => {
  if (!/\/v2\/$/.test(new URL(c.req.url).pathname)) refuse(404, 'NOT_FOUND')
  signedIn(c)
  const record = await recordBody(c)
  const empty = ['firstname', 'lastname'].filter((name) => !String(record[name] ?? '').trim())
  if (empty.length) refuseFields(...empty.map((name) => `${name.toUpperCase()}_EMPTY`))
  await store(c)
  return c.json({ response: 'OK' })
})
