import { listBody, recordBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'

/** The webinar of an event, and who is asked to come. */
export const eventDetails = service()

const event = '/hubs/:hub/events/:event'

const eventOf = (c: Context) =>
  c.env.records.events.find(({ slug }) => slug === c.req.param('event')) ??
  refuse(404, 'EVENT_NOT_FOUND')

/** Whoever asks first has the webinar made; its token comes with the next answer. */
eventDetails.get(`${event}/webinar`, (c) => {
  signedIn(c)
  const found = eventOf(c)
  const { eventType, slug, internalWebinarId } = found
  if (eventType === 'EVENT') refuse(404, 'WEBINAR_NOT_FOUND')
  if (!internalWebinarId) {
    found.internalWebinarId = slug
    c.env.records.webinars.push({
      token: slug,
      status: 'SCHEDULED',
      panelists: [],
      polls: [],
      questions: [],
    })
  }
  return c.json([{ webinar: internalWebinarId }])
})

eventDetails.post(`${event}/invite`, async (c) => {
  signedIn(c)
  eventOf(c)
  const invitees = await listBody(c)
  const isComplete = invitees.every(
    ({ id, email, joinUrl }) => typeof joinUrl === 'string' && Boolean(id ?? email),
  )
  return isComplete ? c.json(invitees, 201) : refuse(400, 'BAD_REQUEST', 'joinUrl')
})

const isTaken = (c: Context, slug: unknown) =>
  c.env.records.events.some(({ shorternUrl }) => shorternUrl === slug)

/** Answers whether a short address is still free. */
eventDetails.get(`${event}/invite-url/:slug`, (c) => {
  eventOf(c)
  return isTaken(c, c.req.param('slug')) ? refuse(409, 'ALREADY_IN_USE') : c.json({})
})

eventDetails.post(`${event}/invite-url`, async (c) => {
  signedIn(c)
  const { slug } = await recordBody(c)
  if (typeof slug !== 'string') refuse(400, 'BAD_REQUEST', 'slug')
  if (isTaken(c, slug)) refuse(409, 'ALREADY_IN_USE')
  eventOf(c).shorternUrl = slug
  return c.json({ slug }, 201)
})
