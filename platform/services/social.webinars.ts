import type { WebinarRecord } from '../records/webinars.ts'
import { listBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'

/** Live webinars: the panel leads them, everybody else asks and votes. */
export const webinars = service()

const webinar = '/webinars/:webinar'

const webinarOf = (c: Context) =>
  c.env.records.webinars.find(({ token }) => token === c.req.param('webinar')) ??
  refuse(404, 'WEBINAR_NOT_FOUND')

function led(c: Context) {
  const { id } = signedIn(c)
  const found = webinarOf(c)
  const isPanelist = found.panelists.some(({ personId }) => personId === id)
  return isPanelist ? found : refuse(403, 'ACCESS_DENIED')
}

const steps: Record<string, Partial<WebinarRecord>> = {
  setup: { status: 'READY' },
  start: { status: 'LIVE' },
  stop: { status: 'FINISHED' },
}

webinars.post(`${webinar}/:step{setup|start|stop}`, async (c) => {
  await listBody(c)
  return c.json([Object.assign(led(c), steps[c.req.param('step')])], 201)
})

webinars.post(`${webinar}/rooms`, async (c) => {
  await listBody(c)
  const found = led(c)
  found.chatRoom ??= { roomId: `room-${found.token}` }
  return c.json([found], 201)
})

webinars.post(`${webinar}/rooms/:room/messages`, async (c) => {
  const { id: personId } = signedIn(c)
  const { chatRoom, questions } = webinarOf(c)
  if (chatRoom?.roomId !== c.req.param('room')) refuse(404, 'ROOM_NOT_FOUND')
  const [question] = await listBody(c)
  if (typeof question?.message !== 'string') refuse(400, 'BAD_REQUEST', 'message')
  questions.push({ personId, message: question.message })
  return c.json([question], 201)
})

const poll = `${webinar}/polls/:poll`

const pollOf = (c: Context, { polls }: WebinarRecord) =>
  polls.find(({ token }) => token === c.req.param('poll')) ?? refuse(404, 'POLL_NOT_FOUND')

webinars.post(`${poll}/:step{open|close}`, async (c) => {
  await listBody(c)
  const status = c.req.param('step') === 'open' ? 'OPEN' : 'CLOSED'
  return c.json([Object.assign(pollOf(c, led(c)), { status })], 201)
})

webinars.post(`${poll}/vote`, async (c) => {
  const { id } = signedIn(c)
  const { status, options } = pollOf(c, webinarOf(c))
  const [vote] = await listBody(c)
  const option = options.find(({ token }) => token === vote?.token)
  if (!option) refuse(400, 'BAD_REQUEST', 'token')
  const hasVoted = options.some(({ votes }) => votes.includes(id))
  if (status !== 'OPEN' || hasVoted) refuse(403, 'ACCESS_DENIED')
  option.votes.push(id)
  return c.json([vote], 201)
})

webinars.on(['POST', 'DELETE'], [`${webinar}/panelists/:panelist/hosts`], async (c) => {
  await listBody(c)
  const panelist = led(c).panelists.find(({ token }) => token === c.req.param('panelist'))
  if (!panelist) refuse(404, 'PANELIST_NOT_FOUND')
  panelist.host = c.req.method === 'POST'
  return c.json([panelist])
})
