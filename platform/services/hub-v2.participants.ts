/*
 * Combines two sources into one list of participants: the hub's members, whose records `show`
 * builds on each request, and the stored `participants`. `everybody` joins them for the list and
 * for `participantOf`, on which the routes for a single person rely. Invitations to courses and
 * networks write to the `courses` and `networks` objects reached that way, and then tell the
 * person.
 */
import { inDays } from '../records/days.ts'
import type { Member } from '../records/members.ts'
import { closedCourse, type Participant, participantId } from '../records/participants.ts'
import { savedBody } from '../rules/body.ts'
import { paged } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { invite } from './invitations.ts'
import { memberOf } from './member.ts'

/** The part of the hub service that lists the participants, for the people who manage the hub. */
export const participants = service()

/**
 * `managedFields` comes last, so a value stored there replaces the one computed here. Each member
 * needs a record in `people`, because destructuring a missing one throws.
 */
function show(c: Context, { personId, rights, managedFields }: Member): Participant['record'] {
  const person = c.env.records.people.find(({ id }) => id === personId)!
  const { id, name, firstname, lastname, country, biography, contactEmailPrincipal } = person
  const profile = { id, name, firstname, lastname, country, biography, contactEmailPrincipal }
  return {
    id: participantId(id),
    email: contactEmailPrincipal.value,
    type: rights.administrator ? 'ADMINISTRATOR' : 'SCHOLAR',
    administeredRegions: [],
    localAdministrator: false,
    exclusiveContent: false,
    blocked: false,
    invitationDate: inDays(0),
    // People who have not accepted their invitation have no profile yet.
    ...(rights.approved && { activationDate: inDays(0), lastLogin: inDays(0), profile }),
    ...managedFields,
  }
}

/**
 * The copies are shallow. `courses` and `networks` are still the member's own objects, so changes
 * to them last, whereas `record` is built anew on each call and changes to it are lost.
 */
const members = (c: Context): Participant[] =>
  c.env.records.members.map((member) => ({ ...member, record: show(c, member) }))

const everybody = (c: Context) => [...members(c), ...c.env.records.participants]

/**
 * Name and email are joined into one string before the comparison, which ignores case.
 */
function find(c: Context, among: Participant[]) {
  const q = c.req.query('q')?.toLowerCase() ?? ''
  const all = among.map(({ record }) => record)
  return all.filter(({ email, profile }) => `${profile?.name} ${email}`.toLowerCase().includes(q))
}

// Searches the members only. Subtracting `participantId(0)` restores the profile id as long as
// `participantId` adds a fixed offset: with an offset of 1000, 1007 becomes 7.
participants.get('/hubs/:hub/participants-search', (c) => {
  signedIn(c)
  // Return the profile id of each participant in place of the participant id. The app sends it back to invite
  // the person.
  const found = find(c, members(c)).map((one) => ({ ...one, id: one.id - participantId(0) }))
  return paged(c, found, 'name: ASC')
})

// One permission that ends in `_PARTICIPANT` is enough here, and a route can ask for a specific
// one on top. The path `participants-search` does not match this pattern, so that route asks only
// for a signed-in user.
participants.use('/hubs/:hub/participants/*', async (c, next) => {
  signedIn(c)
  const { permissions } = memberOf(c).rights
  if (!permissions.some((one) => one.endsWith('_PARTICIPANT'))) refuse(403, 'ACCESS_DENIED')
  await next()
})

participants.get('/hubs/:hub/participants', (c) => paged(c, find(c, everybody(c)), 'name: ASC'))

const participant = '/hubs/:hub/participants/:person'

const participantOf = (c: Context) =>
  everybody(c).find(({ record }) => String(record.id) === c.req.param('person')) ??
  refuse(404, 'PARTICIPANT_NOT_FOUND')

participants.get(participant, (c) => c.json(participantOf(c).record))

participants.get(`${participant}/courses`, (c) => {
  const roles = participantOf(c).courses
  // `closedCourse` is added so that a role in it is listed too. The invitation route below looks
  // only at `records.courses` and answers 404 for a course that is not there.
  const enrolled = [...c.env.records.courses, closedCourse].filter(({ slug }) => roles[slug])
  return paged(
    c,
    enrolled.map(({ id, slug, content }) => ({
      slug,
      course: { id, slug, content },
      ...roles[slug],
    })),
    'order: ASC',
  )
})

/** Invites a participant to a course. */
participants.on(['PUT', 'POST'], [`${participant}/courses/:course`], async (c) => {
  if (!memberOf(c).rights.permissions.includes('COURSE_PARTICIPANT')) refuse(403, 'ACCESS_DENIED')
  const { record, courses } = participantOf(c)
  const slug = c.req.param('course')
  if (!c.env.records.courses.some((course) => course.slug === slug)) refuse(404, 'COURSE_NOT_FOUND')
  const { administrator, evaluator, course, message } = await savedBody(c)
  if (!course) refuse(400, 'BAD_REQUEST', 'course')
  // Both fields must be exactly `false`. Leaving one out is refused as well, so an invitation
  // cannot grant either role.
  if (administrator !== false || evaluator !== false) refuse(400, 'BAD_REQUEST')
  const role = { scholar: false, evaluator, administrator, invitationDate: inDays(0) }
  // An existing role wins over these defaults, so inviting a learner again keeps `scholar: true`
  // and the earlier invitation date. The assignment reaches the stored participant because
  // `courses` is not a copy.
  courses[slug] = { ...role, ...courses[slug] }
  invite(c, { email: record.email }, `You are invited to the course ${slug}`)
  return c.json({ slug, message, ...courses[slug] })
})

participants.get(`${participant}/socialnetworks`, (c) => {
  const { networks } = participantOf(c)
  const joined = c.env.records.networks.filter(({ id }) => networks[id])
  return paged(c, joined, 'id: ASC')
})

/** Adds a participant to a network, and notifies them. */
participants.on(['PUT', 'POST'], [`${participant}/socialnetworks/:network`], async (c) => {
  const network = c.env.records.networks.find(({ id }) => String(id) === c.req.param('network'))
  if (!network) refuse(404, 'SOCIALNETWORK_NOT_FOUND')
  await savedBody(c)
  const { record, networks } = participantOf(c)
  // Somebody who is in the network already keeps their `readOnly` and `moderator` values, but the
  // event below is sent again.
  networks[network.id] ??= { readOnly: false, moderator: false }
  // Events are addressed by person id, while the record holds a participant id, so each member's
  // id is converted for the comparison. A participant who is not a member gives undefined and gets
  // no event.
  const personId = c.env.records.members.find(
    (one) => participantId(one.personId) === record.id,
  )?.personId
  if (personId)
    c.env.platform.push({ event: 'SYSTEM_SOCIAL_INVITED', data: { id: network.id } }, personId)
  return c.json(network)
})
