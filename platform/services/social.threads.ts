import { isRecord } from '../../app/_core/kernel/fields.ts'
import { type EntryRecord, entryCreatorFor } from '../records/entries/entry.ts'
import { listBody } from '../rules/body.ts'
import { paged } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { accessOf, entriesOf, entryOf } from './social.access.ts'
import { showEntry } from './social.show.ts'

/** The part of the social service for single entries: to create, read, repost, comment on and delete them. */
export const threads = service()

const thread = '/instances/:instance/threads/:thread'

/** Returns the id of the feed in which the user's new entries appear. Undefined for the global feed. */
function ownFeedId(c: Context) {
  const { role, readOnly } = accessOf(c)
  if (role ? role.writePolicy === 'NONE' : readOnly) refuse(403, 'ACCESS_DENIED')
  return (role?.writePolicy === 'SPECIFIC_FEED' && role.externalId) || undefined
}

async function write(c: Context, place: Partial<EntryRecord>) {
  const [sent] = await listBody(c)
  const { body = '', attachments, states } = sent ?? refuse(400, 'BODY_EMPTY')
  if (typeof body !== 'string' || !Array.isArray(attachments) || !Array.isArray(states))
    refuse(400, 'BAD_REQUEST')
  if (!body.trim() && !attachments.length && !states.length) refuse(412, 'THREAD_EMPTY')

  const { entries, files } = c.env.records
  const fileIds = attachments.map(
    (one) =>
      files.find(({ id }) => isRecord(one) && id === one.fileId)?.id ??
      refuse(412, 'FILE_NOT_FOUND'),
  )
  const inNetwork = entryCreatorFor(accessOf(c).network.instanceId)
  const token = `n-${entries.length}`
  const entry = inNetwork(token, signedIn(c).id, 0, body, { ...place, fileIds, states })
  entries.push(entry)
  return c.json([showEntry(c, entry)], 201)
}

/** Deletes an entry. Only marks it as deleted, because its reposts still show that there was an entry. */
function remove(c: Context, entry: EntryRecord) {
  if (entry.personId !== signedIn(c).id && !accessOf(c).moderator) refuse(403, 'ACCESS_DENIED')
  entry.status = 'DELETED'
  return c.body(null, 204)
}

threads.post('/instances/:instance/threads', (c) => write(c, { feedId: ownFeedId(c) }))
threads.get(thread, (c) => c.json(showEntry(c, entryOf(c))))
threads.delete(thread, (c) => remove(c, entryOf(c)))

threads.post(`${thread}/repost`, (c) =>
  write(c, { feedId: ownFeedId(c), repostToken: entryOf(c).token }),
)

threads.get(`${thread}/threads`, (c) => {
  const { token } = entryOf(c)
  const comments = entriesOf(c).filter(({ parentToken }) => parentToken === token)
  // Return the newest comments first, so that users find the comment that they have just written on the first
  // page.
  const shown = comments.reverse().map((comment) => showEntry(c, comment))
  return paged(c, shown, 'publishedAt: DESC')
})

threads.post(`${thread}/threads`, (c) => {
  const { token, feedId } = entryOf(c)
  if (ownFeedId(c) !== feedId && accessOf(c).role) refuse(403, 'ACCESS_DENIED')
  return write(c, { feedId, parentToken: token })
})

threads.delete(`${thread}/threads/:comment`, (c) => {
  const comment = entryOf(c, 'comment')
  if (comment.parentToken !== entryOf(c).token) refuse(404, 'THREAD_NOT_FOUND')
  return remove(c, comment)
})
