import { localDeployment } from '../../settings/deployment.ts'
import { escaped } from '../records/html.ts'
import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'
import { webinarOf } from './webinar.ts'

/** The external service in which the panel of a webinar meets. Opening its page starts the meeting. */
export const meetings = service()

meetings.get('/:webinar', (c) => {
  const webinar = webinarOf(c)
  webinar.isMeetingStarted = true
  return c.html(
    `<!doctype html><meta name="viewport" content="width=device-width"><title>Meeting</title>
    <body style="margin: 2rem; font: 1rem/1.6 system-ui">
    <h1>${escaped(webinar.topic ?? '')}</h1><p>You have joined the meeting.</p>`,
  )
})

/** Redirects the short link of an event to the screen of the event in the app. */
export const shortLinks = service()

shortLinks.get('/:suffix', (c) => {
  const { events, hub } = c.env.records
  const event = events.find(({ shorternUrl }) => shorternUrl === c.req.param('suffix'))
  if (!event) refuse(404, 'LINK_NOT_FOUND')
  return c.redirect(
    `${localDeployment.CAVORA_CLIENT_HOST}/#/${hub.slug}/be/en/events/${event.slug}`,
  )
})

/** The external services that count registrations. Tests find their requests in `platform.requests`. */
export const trackers = service()

trackers.get('/:name', (c) =>
  c.body('<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>', 200, {
    'Content-Type': 'image/svg+xml',
  }),
)
