/*
 * Takes a webinar through its stages and stores its poster, chat room and questions. Handlers find
 * the webinar, check the user's role, and then change the stored record directly. The routers for
 * people and polls are mounted under the same path, so they read the same webinar from the URL.
 */
import type { WebinarStatus } from '../../app/_core/data/records/webinar.ts'
import type { WebinarRecord } from '../records/webinars.ts'
import { listBody, savedBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { webinarPeople } from './social.webinars.people.ts'
import { webinarPolls } from './social.webinars.polls.ts'
import { webinarAsAdministrator, findOwn, showWebinar, webinarOf } from './webinar.ts'

const webinar = '/webinars/:webinar'

/**
 * The part of the social service for live webinars. Administrators prepare a webinar, panelists start and
 * stop it, and the audience asks questions and votes.
 */
export const webinars = service().route(webinar, webinarPeople).route(webinar, webinarPolls)

webinars.get(webinar, (c) => c.json(showWebinar(c, webinarOf(c))))

/**
 * Saves a new poster image for a webinar. The app must send the whole webinar, but only the poster changes.
 */
webinars.put(webinar, async (c) => {
  const found = webinarAsAdministrator(c)
  const { duration, posterFileId } = await savedBody(c)
  // Refuses a body whose duration is missing or differs from the stored one.
  if (duration !== found.duration) refuse(400, 'BAD_REQUEST', 'duration')
  if (typeof posterFileId !== 'number') refuse(400, 'BAD_REQUEST', 'posterFileId')
  // The new poster is stored with a time one second ahead, and the response does not contain it.
  found.nextPoster = { id: posterFileId, from: Date.now() + 1000 }
  return c.json({ token: found.token })
})

function webinarAsPanelist(c: Context) {
  signedIn(c)
  const found = webinarOf(c)
  // Returns the webinar and not the panelist, so that it can replace `webinarAsAdministrator` in
  // the table of steps.
  return findOwn(c, found.panelists) ? found : refuse(403, 'ACCESS_DENIED')
}

function requireMeeting({ isMeetingStarted }: WebinarRecord) {
  if (!isMeetingStarted) refuse(405, 'MEETING_IS_NOT_STARTED')
}

/**
 * Lists who may take each step, the status that it needs and the status that follows. Together the
 * steps lead from SCHEDULED through READY and LIVE to FINISHED.
 */
const steps: Record<
  string,
  [by: typeof webinarAsPanelist, from: WebinarStatus, to: WebinarStatus]
> = {
  setup: [webinarAsAdministrator, 'SCHEDULED', 'READY'],
  start: [webinarAsPanelist, 'READY', 'LIVE'],
  stop: [webinarAsPanelist, 'LIVE', 'FINISHED'],
}

for (const [step, [by, from, to]] of Object.entries(steps)) {
  webinars.post(`${webinar}/${step}`, async (c) => {
    const found = by(c)
    await listBody(c)
    // Comes before the check of the meeting, so starting a live webinar again gives a 409 with the
    // status LIVE, whether or not the meeting runs.
    if (found.status !== from) refuse(409, 'WRONG_STATUS', found.status)
    requireMeeting(found)
    found.status = to
    return c.json([showWebinar(c, found)], 201)
  })
}

webinars.post(`${webinar}/rooms`, async (c) => {
  const found = webinarAsAdministrator(c)
  await listBody(c)
  requireMeeting(found)
  // Keeps an existing room, so a repeated request returns the same one. The token "abc" gives
  // "room-abc".
  found.chatRoom ??= { roomId: `room-${found.token}` }
  return c.json([showWebinar(c, found)], 201)
})

webinars.post(`${webinar}/rooms/:room/messages`, async (c) => {
  const { id: personId } = signedIn(c)
  const { chatRoom, questions } = webinarOf(c)
  // Also refuses messages if the webinar has no room yet, so an administrator must create one
  // first.
  if (chatRoom?.roomId !== c.req.param('room')) refuse(404, 'ROOM_NOT_FOUND')
  const [question] = await listBody(c)
  if (typeof question?.message !== 'string') refuse(400, 'BAD_REQUEST', 'message')
  // Stores only the text and the sender's id from the session, while the response repeats what the
  // app sent.
  questions.push({ personId, message: question.message })
  return c.json([question], 201)
})
