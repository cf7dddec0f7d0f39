/*
 * Combines the parts of the hub service under one set of checks, and answers the smaller requests
 * about courses, settings, networks and invitations itself. A request must name the current hub,
 * and a known course if its path contains one, before a handler runs. The handlers share the
 * records in `c.env.records` and change them in place when a user asks for more time or enters an
 * invite code.
 */
import { visitor } from '../records/members.ts'
import { listBody } from '../rules/body.ts'
import { paged } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'
import { session, signedIn } from '../rules/session.ts'
import { inLanguage } from '../rules/language.ts'
import { tenant } from '../rules/tenant.ts'
import { certificates } from './hub-v2.certificates.ts'
import { content } from './hub-v2.content.ts'
import { eventDetails } from './hub-v2.events.ts'
import { libraries } from './hub-v2.libraries.ts'
import { participants } from './hub-v2.participants.ts'
import { search } from './hub-v2.search.ts'
import { openSteps } from './hub-v2.steps.ts'
import { memberOf } from './member.ts'

export const hubV2 = service(session, tenant, inLanguage)

// Handlers run in the order in which they are registered, so this check and the next one must stay
// above the routes that rely on them.
hubV2.use('/hubs/:hub/*', async (c, next) => {
  if (c.req.param('hub') !== c.env.records.hub.slug) refuse(404, 'CAVORA_NOT_FOUND')
  await next()
})

hubV2.use('/hubs/:hub/courses/:course/*', async (c, next) => {
  const slugs = c.env.records.courses.map(({ slug }) => slug)
  // Accept the slug "no-course", because the app requests its settings if the hub has no course.
  if (![...slugs, 'no-course'].includes(c.req.param('course'))) refuse(404, 'COURSE_NOT_FOUND')
  await next()
})

hubV2
  .route('/', content)
  .route('/', search)
  .route('/', eventDetails)
  .route('/', libraries)
  .route('/', participants)
  .route('/', certificates)
  .route('/', openSteps)

hubV2.get('/hubs/:hub/courses', (c) => {
  const { courses, courseSettings } = c.env.records
  // Courses without stored settings get an empty list, so `settings` is always present.
  const listed = courses.map((one) => ({ ...one, settings: courseSettings[one.slug] ?? [] }))
  return paged(c, listed, 'order: ASC')
})

hubV2.get('/hubs/:hub/settings', (c) => c.json(c.env.records.hubSettings))

hubV2.get('/hubs/:hub/courses/:course/settings', (c) =>
  c.json(c.env.records.courseSettings[c.req.param('course')] ?? []),
)

hubV2.get('/hubs/:hub/courses/:course/time-extension', (c) => {
  const { id } = signedIn(c)
  const course = c.req.param('course')
  const isWanted = (one: { courseSlug: string; personId: number }) =>
    one.courseSlug === course && one.personId === id
  return c.json(c.env.records.timeExtensions.filter(isWanted))
})

hubV2.post('/hubs/:hub/courses/:course/time-extension', async (c) => {
  const { id: personId } = signedIn(c)
  const { timeExtensions } = c.env.records
  // The whole request is converted before anything is stored, so one entry with a bad reason
  // leaves the records unchanged. Because the stored list does not grow meanwhile, `index` keeps
  // the new ids apart: with three stored extensions, two new ones get the ids 4 and 5.
  const added = (await listBody(c)).map(({ reason }, index) => ({
    id: timeExtensions.length + index + 1,
    courseSlug: c.req.param('course'),
    personId,
    reason: typeof reason === 'string' ? reason : refuse(400, 'BAD_REQUEST', 'reason'),
    status: 'PENDING' as const,
    createdAt: new Date().toISOString(),
    feedback: '',
  }))
  // Puts the new extensions before the older ones, in the order of the request.
  timeExtensions.unshift(...added)
  return c.json(added, 201)
})

hubV2.get('/hubs/:hub/socialnetworks', (c) => {
  signedIn(c)
  return paged(c, c.env.records.networks, 'id: ASC')
})

hubV2.get('/hubs/:hub/socialnetworks/:id/participants/me', (c) => {
  const participant = signedIn(c)
  const permission = memberOf(c).networks[Number(c.req.param('id'))]
  return permission ? c.json({ ...permission, participant }) : refuse(404, 'PARTICIPANT_NOT_FOUND')
})

hubV2.post('/hubs/:hub/invite-code', async (c) => {
  const { id } = signedIn(c)
  const [invitation] = await listBody(c)
  // Only the first entry of the request counts. An empty list leaves `invitation` undefined, which
  // is refused like a wrong code.
  if (invitation?.code !== c.env.records.inviteCode) refuse(404, 'INVITE_CODE_NOT_FOUND')
  const { members } = c.env.records
  // Search the records directly, because `memberOf` returns the shared `visitor` for people
  // without a record. Setting `approved` on that object would approve all of them at once, so the
  // new record below gets its own copy of the rights.
  const member = members.find(({ personId }) => personId === id)
  if (member) member.rights.approved = true
  else members.push({ ...visitor, personId: id, rights: { ...visitor.rights, approved: true } })
  return c.json([{ code: invitation.code }], 201)
})
