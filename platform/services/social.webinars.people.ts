/*
 * Manages who takes part in a webinar: registrants, who sign themselves up, and panelists, whom
 * administrators invite. Both are lists on the webinar record, and the handlers change these lists
 * in place. The paths are relative, because the webinar router mounts this one under the path of a
 * webinar. Lookups refuse the request if they find nobody, so the code after them can rely on a
 * result.
 */
import { randomUUID } from 'node:crypto'
import { type Fields, isRecord } from '../../app/_core/kernel/fields.ts'
import { defaultChoices, type RegistrantRecord } from '../records/registrants.ts'
import type { WebinarRecord } from '../records/webinars.ts'
import { listBody, savedBody } from '../rules/body.ts'
import { paged } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { invite } from './invitations.ts'
import { webinarAsAdministrator, findOwn, showPanelist, webinarOf } from './webinar.ts'

/** The part of the social service for the registrants and panelists of a webinar. */
export const webinarPeople = service()

function showRegistrant({ token, personId, firstname, lastname, settings }: RegistrantRecord) {
  const name = `${firstname} ${lastname}`
  // Registrants without an account, or who did not choose to be listed, still appear in the list,
  // but with their token only.
  const isListed = personId !== undefined && settings?.showOnRegistrantList
  return { token, profile: isListed ? { id: personId, name } : undefined }
}

webinarPeople.get('/registrants', (c) =>
  paged(c, webinarOf(c).registrants.map(showRegistrant), 'createdAt: ASC'),
)

/**
 * Returns a text field of a form. Refuses a missing or empty one and names the field in the error.
 */
const text = (fields: Fields, name: string) =>
  (typeof fields[name] === 'string' && fields[name]) || refuse(400, 'BAD_REQUEST', name)

function readForm(form: Fields, { registrationFields }: WebinarRecord) {
  // The address must be present, but it is not stored with the registration.
  text(form, 'joinUrl')
  const metadata = isRecord(form.metadata) ? form.metadata : {}
  for (const { name, required } of registrationFields ?? []) {
    // Only null and a missing value count as unanswered. An answer such as false, 0 or '' passes.
    if (required && (metadata[name] ?? null) === null) refuse(400, 'BAD_REQUEST', name)
  }
  const [firstname, lastname] = [text(form, 'firstname'), text(form, 'lastname')]
  return { firstname, lastname, email: text(form, 'email'), metadata }
}

function readProfile(c: Context) {
  const { firstname, lastname, contactEmailPrincipal } = signedIn(c)
  return { firstname, lastname, email: contactEmailPrincipal.value }
}

webinarPeople.post('/registrants', async (c) => {
  const webinar = webinarOf(c)
  const form = await savedBody(c)
  // An empty body means that users register with their own profile, for which they must be signed
  // in.
  const who = Object.keys(form).length > 0 ? readForm(form, webinar) : readProfile(c)
  if (['FINISHED', 'CANCELED'].includes(webinar.status)) refuse(409, 'WEBINAR.ALREADY_FINISHED')
  const { registrants } = webinar
  // Looks for the email address too, because a registration made with a form may have no person
  // id.
  const isKnown = findOwn(c, registrants) || registrants.some(({ email }) => email === who.email)
  if (isKnown) refuse(409, 'WEBINARS.REGISTRATION.ALREADY_REGISTERED')
  const registrant = { token: randomUUID(), ...who, ...defaultChoices() }
  // The stored record also has the person's id, by which the user's registration can be found
  // later. The response leaves it out.
  registrants.push({ ...registrant, personId: c.get('person')?.id })
  return c.json([registrant], 201)
})

function ownRegistration(c: Context) {
  signedIn(c)
  return findOwn(c, webinarOf(c).registrants) ?? refuse(404, 'REGISTRANT_NOT_FOUND')
}

/**
 * Changes the settings of the user's own registration for a webinar. The URL ends in the token of the
 * webinar, not in that of the registrant.
 */
webinarPeople.put('/registrants/:registrant', async (c) => {
  const registrant = ownRegistration(c)
  if (c.req.param('registrant') !== webinarOf(c).token) refuse(403, 'ACCESS_DENIED')
  const { notification, settings } = await savedBody(c)
  if (!isRecord(notification) || !isRecord(settings)) refuse(400, 'BAD_REQUEST', 'notification')
  // Replaces both groups of settings as a whole. A setting that the request omits is not kept.
  Object.assign(registrant, { notification, settings })
  return c.json({ token: registrant.token, notification, settings })
})

webinarPeople.delete('/registrants', (c) => {
  const { registrants } = webinarOf(c)
  // `ownRegistration` refuses the request before anything is removed. Otherwise an index of -1
  // would remove the last registrant.
  registrants.splice(registrants.indexOf(ownRegistration(c)), 1)
  return c.body(null, 204)
})

function checkResolveParameter(c: Context, value: string) {
  const name = 'resolve-participant'
  if (c.req.query(name) !== value) refuse(400, 'BAD_REQUEST', name)
}

webinarPeople.get('/panelists', (c) => {
  checkResolveParameter(c, 'true')
  const panelists = webinarOf(c).panelists.map((panelist) => showPanelist(c, panelist))
  return paged(c, panelists, 'createdAt: ASC')
})

webinarPeople.post('/panelists', async (c) => {
  const { panelists, topic } = webinarAsAdministrator(c)
  checkResolveParameter(c, 'false')
  for (const invitee of await listBody(c)) {
    invite(c, invitee, `A seat in the panel of “${topic}”`)
    const { id, email, firstname, lastname } = invitee as Record<string, never>
    // Compares by person id if the invitee has one, and by email address if not. As each new seat
    // is added within the loop, somebody who is twice in the same list gets one seat.
    const hasSeat = panelists.some((one) => (id ? one.personId === id : one.email === email))
    const seat = { token: randomUUID(), host: false, personId: id, email, firstname, lastname }
    if (!hasSeat) panelists.push(seat)
  }
  return c.body(null, 201)
})

const panelistOf = (c: Context) =>
  webinarAsAdministrator(c).panelists.find(({ token }) => token === c.req.param('panelist')) ??
  refuse(404, 'PANELIST_NOT_FOUND')

webinarPeople.delete('/panelists/:panelist', (c) => {
  // Does not check for an administrator itself. `panelistOf` does this below, before the list
  // changes.
  const { panelists } = webinarOf(c)
  panelists.splice(panelists.indexOf(panelistOf(c)), 1)
  return c.body(null, 204)
})

webinarPeople.on(['POST', 'DELETE'], ['/panelists/:panelist/hosts'], async (c) => {
  const panelist = panelistOf(c)
  await listBody(c)
  // POST makes the panelist a host and DELETE ends this, so repeating either request changes
  // nothing more.
  panelist.host = c.req.method === 'POST'
  return c.json([showPanelist(c, panelist)])
})
