/*
 * Runs the polls of a webinar from draft to result. A poll starts as PENDING, then becomes OPEN
 * and finally CLOSED, and there is no way back. `pollOf` guards this order, as each handler names
 * the statuses that it accepts. Options store the ids of their voters, from which the totals are
 * counted for each response.
 */
import { randomUUID } from 'node:crypto'
import { isRecord } from '../../app/_core/kernel/fields.ts'
import type { PollRecord, WebinarRecord } from '../records/webinars.ts'
import { listBody, savedBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { webinarAsAdministrator, isAdministrator, webinarOf } from './webinar.ts'

/** The part of the social service for polls, which administrators create for the audience of a webinar. */
export const webinarPolls = service()

function resultsOf({ options }: PollRecord) {
  // Uses 1 if there are no votes, so that the shares are 0 and not NaN. With 3 votes and 1 vote,
  // the shares are 75 and 25.
  const all = options.flatMap(({ votes }) => votes).length || 1
  return options.map(({ votes }) => ({
    votes: votes.length,
    votesShare: (100 * votes.length) / all,
  }))
}

function show(c: Context, poll: PollRecord) {
  const results = resultsOf(poll)
  const chosen = poll.options.find(({ votes }) => votes.includes(c.get('person')?.id ?? 0))
  return {
    ...poll,
    options: poll.options.map((option, index) => ({ ...option, ...results[index] })),
    vote: chosen && { token: chosen.token, option: chosen.option },
  }
}

/**
 * Returns the poll that the URL names. Refuses the request if the poll has none of the `statuses`, for
 * example a vote in a poll that is closed.
 */
function pollOf(c: Context, { polls }: WebinarRecord, ...statuses: PollRecord['status'][]) {
  const poll = polls.find(({ token }) => token === c.req.param('poll'))
  if (!poll) refuse(404, 'POLL_NOT_FOUND')
  return statuses.includes(poll.status) ? poll : refuse(409, 'WRONG_STATUS', poll.status)
}

/**
 * Saves the question and the options of a poll. Options without a token are new. Removes blank and deleted
 * options.
 */
async function write(c: Context, poll: PollRecord) {
  const { question, options } = await savedBody(c)
  if (typeof question !== 'string' || !question) refuse(400, 'BAD_REQUEST', 'question')
  // An empty list passes, so a poll can be saved without options.
  if (!Array.isArray(options) || !options.every(isRecord)) refuse(400, 'BAD_REQUEST', 'options')
  poll.question = question
  poll.options = options
    .filter(({ option, deleted }) => option && !deleted)
    .map(({ token, option }) => {
      // Still finds the old options, because `poll.options` gets its new value only when the whole
      // list is ready.
      const known = poll.options.find((one) => one.token === token)
      // The order of the parts matters. A known option overrides the new token and the empty
      // votes, and the sent text overrides the old text. An option with 2 votes keeps them when
      // its text changes.
      return { token: randomUUID(), votes: [], ...known, option: String(option) }
    })
  return poll
}

webinarPolls.get('/polls', (c) => {
  const isVisible = ({ status }: PollRecord) => status !== 'PENDING' || isAdministrator(c)
  const polls = webinarOf(c).polls.filter(isVisible)
  return c.json(polls.map((poll) => show(c, poll)))
})

webinarPolls.post('/polls', async (c) => {
  const { polls } = webinarAsAdministrator(c)
  // The poll joins the list only after `write` accepts the body, so a refused request leaves no
  // empty poll behind.
  const poll = await write(c, { token: randomUUID(), status: 'PENDING', question: '', options: [] })
  polls.push(poll)
  return c.json([show(c, poll)], 201)
})

webinarPolls.put('/polls/:poll', async (c) => {
  const poll = await write(c, pollOf(c, webinarAsAdministrator(c), 'PENDING', 'OPEN'))
  return c.json([show(c, poll)])
})

webinarPolls.delete('/polls/:poll', (c) => {
  const webinar = webinarAsAdministrator(c)
  // A closed poll cannot be deleted. `pollOf` refuses before the list changes, so the index is
  // that of an existing poll.
  webinar.polls.splice(webinar.polls.indexOf(pollOf(c, webinar, 'PENDING', 'OPEN')), 1)
  return c.body(null, 204)
})

webinarPolls.post('/polls/:poll/:step{open|close}', async (c) => {
  const isOpening = c.req.param('step') === 'open'
  // Opening needs a pending poll and closing an open one, so a second identical request gets a
  // 409.
  const poll = pollOf(c, webinarAsAdministrator(c), isOpening ? 'PENDING' : 'OPEN')
  await listBody(c)
  poll.status = isOpening ? 'OPEN' : 'CLOSED'
  return c.json([show(c, poll)], 201)
})

webinarPolls.post('/polls/:poll/vote', async (c) => {
  const { id } = signedIn(c)
  const poll = pollOf(c, webinarOf(c), 'OPEN')
  const vote = await savedBody(c)
  const option = poll.options.find(({ token }) => token === vote.token)
  if (!option) refuse(400, 'BAD_REQUEST', 'token')
  // Looks at the voters of all options, because a person has one vote in the poll and cannot move
  // it.
  if (poll.options.some(({ votes }) => votes.includes(id))) refuse(403, 'ACCESS_DENIED')
  option.votes.push(id)
  // Counted after the vote is added, so the event includes it. The results have no tokens and
  // follow the order of the options.
  const data = { poll: poll.token, options: resultsOf(poll) }
  c.env.platform.push({ event: 'SYSTEM_SOCIAL_POLL_UPDATED', data })
  return c.json([vote], 201)
})
