import { webinarFor } from '../records/webinars.ts'
import { listBody, recordBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { sendRecord, sendPage } from './hub-v2.content.ts'
import { invite } from './invitations.ts'
import { requireAdministrator, visibleEvents } from './webinar.ts'

/** The part of the hub service for events, with their webinars and invitations. */
export const eventDetails = service()

const event = '/hubs/:hub/events/:event'

eventDetails.get('/hubs/:hub/events', (c) => {
  const { onlyFuture, onlyPast } = c.req.query()
  const isWanted = ({ endsAt }: { endsAt: string }) =>
    new Date(endsAt) > new Date() ? onlyPast !== 'true' : onlyFuture !== 'true'
  return sendPage(c, visibleEvents(c).filter(isWanted))
})

eventDetails.get(event, (c) => sendRecord(c, visibleEvents(c), c.req.param('event')))

const eventOf = (c: Context) =>
  visibleEvents(c).find(({ slug }) => slug === c.req.param('event')) ??
  refuse(404, 'EVENT_NOT_FOUND')

/**
 * Returns the token of an event's webinar. The first request creates the webinar, and its response has no
 * token yet.
 */
eventDetails.get(`${event}/webinar`, (c) => {
  requireAdministrator(c)
  const found = eventOf(c)
  const { eventType, slug, internalWebinarId } = found
  if (eventType === 'EVENT') refuse(404, 'WEBINAR_NOT_FOUND')
  if (!internalWebinarId) {
    found.internalWebinarId = slug
    c.env.records.webinars.push(webinarFor(found))
  }
  return c.json([{ webinar: internalWebinarId }])
})

eventDetails.post(`${event}/invite`, async (c) => {
  const title = eventOf(c).content.title
  const invitees = await listBody(c)
  if (invitees.some(({ joinUrl }) => !joinUrl)) refuse(400, 'BAD_REQUEST', 'joinUrl')
  for (const invitee of invitees) invite(c, invitee, `An invitation to “${title}”`)
  return c.json(invitees, 201)
})

const isTaken = (c: Context, slug: unknown) =>
  c.env.records.events.some(({ shorternUrl }) => shorternUrl === slug)

/**
 * Checks whether an event can use a certain short link. Responds with a 409 if the link is already in use.
 */
eventDetails.get(`${event}/invite-url/:slug`, (c) => {
  eventOf(c)
  return isTaken(c, c.req.param('slug')) ? refuse(409, 'ALREADY_IN_USE') : c.json({})
})

eventDetails.post(`${event}/invite-url`, async (c) => {
  requireAdministrator(c)
  const { slug } = await recordBody(c)
  if (typeof slug !== 'string') refuse(400, 'BAD_REQUEST', 'slug')
  if (isTaken(c, slug)) refuse(409, 'ALREADY_IN_USE')
  eventOf(c).shorternUrl = slug
  return c.json({ slug }, 201)
})
