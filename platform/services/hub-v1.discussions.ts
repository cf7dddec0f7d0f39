/*
 * Keeps all messages in one flat list, `topicArguments`, where `parent` links a reply to the
 * message that it answers. Reading and posting find the topic through `topicOf`, while changes and
 * deletions get their message from `ownArgument`. Messages in responses pass through `show`, which
 * replaces the stored ids with the topic and the author.
 */
import type { ArgumentRecord } from '../records/discussions.ts'
import { recordBody } from '../rules/body.ts'
import { paged } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { openStep } from './course.ts'
import { memberOf } from './member.ts'

/** The part of the hub service for the discussion boards of course steps. */
export const discussions = service()

const board = '/course/:course/step/:step/topic/:topic/argument'

function topicOf(c: Context) {
  const { id: stepId } = openStep(c)
  // The step must match as well, so the id of a topic from another step gives a 404.
  const topic = c.env.records.topics.find(
    (one) => one.stepId === stepId && String(one.id) === c.req.param('topic'),
  )
  return topic ?? refuse(404, 'TOPIC_NOT_FOUND')
}

/** Returns a message of a discussion board with its author and the number of its replies. */
function show(c: Context, { personId, topicId, ...argument }: ArgumentRecord) {
  const { people, topicArguments, topics } = c.env.records
  // Every author needs a record in `people`, because destructuring a missing one throws.
  const { id, firstname, lastname } = people.find((person) => person.id === personId)!
  return {
    ...argument,
    topic: topics.find((topic) => topic.id === topicId),
    profile: { id, firstname, lastname },
    numberOfResponses: topicArguments.filter(({ parent }) => parent === argument.id).length,
  }
}

/**
 * Lists only direct replies to `parent`. Without that argument it lists the top-level messages,
 * whose `parent` is undefined too.
 */
const listOf = (c: Context, parent?: number) => {
  const { id } = topicOf(c)
  const isWanted = (one: ArgumentRecord) => one.topicId === id && one.parent === parent
  const found = c.env.records.topicArguments.filter(isWanted)
  return paged(
    c,
    found.map((one) => show(c, one)),
    'date: ASC',
  )
}

discussions.get(board, (c) => listOf(c))
discussions.get(`${board}/:id`, (c) => listOf(c, Number(c.req.param('id'))))

discussions.post(board, async (c) => {
  const { body, parent } = await recordBody(c)
  if (typeof body !== 'string') refuse(400, 'BAD_REQUEST', 'body')
  const { topicArguments } = c.env.records
  const above = topicArguments.find(({ id }) => id === parent)
  // The 0 in `Math.max` gives the first message of an empty list the id 1; after ids 3 and 7 comes
  // 8. A reply to a message of level 1 gets level 2, and a message whose `parent` is unknown or
  // absent starts at level 0.
  const argument: ArgumentRecord = {
    id: Math.max(...topicArguments.map(({ id }) => id), 0) + 1,
    topicId: topicOf(c).id,
    personId: signedIn(c).id,
    parent: above?.id,
    level: above ? above.level + 1 : 0,
    body,
    createdAt: new Date().toISOString(),
  }
  topicArguments.push(argument)
  return c.json(show(c, argument), 201)
})

/**
 * Returns the message that the URL names, for a request that changes or deletes it. Refuses users who have
 * not written it, except for administrators who delete it.
 */
function ownArgument(c: Context, isForAdministrators = false) {
  const isAllowed = isForAdministrators && memberOf(c).rights.administrator
  const id = Number(c.req.param('id'))
  const argument = c.env.records.topicArguments.find((one) => one.id === id)
  if (!argument) refuse(404, 'ARGUMENT_NOT_FOUND')
  return isAllowed || argument.personId === signedIn(c).id ? argument : refuse(403, 'ACCESS_DENIED')
}

discussions.put(`${board}/:id`, async (c) => {
  const { body } = await recordBody(c)
  if (typeof body !== 'string') refuse(400, 'BAD_REQUEST', 'body')
  // `Object.assign` changes the stored record itself, so this also saves the text. Only `body` is
  // taken from the request, which leaves the author, parent and date as they were.
  return c.json(show(c, Object.assign(ownArgument(c), { body })))
})

discussions.delete(`${board}/:id`, (c) => {
  const { id } = ownArgument(c, true)
  // The deletion assigns a new array, so it needs the `records` object. Assigning to a
  // destructured `topicArguments` would leave the store unchanged.
  const { records } = c.env
  records.topicArguments = records.topicArguments.filter(
    (one) => one.id !== id && one.parent !== id,
  )
  return c.body(null, 204)
})
