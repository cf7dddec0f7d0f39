import type { EntryRecord } from '../records/entries/entry.ts'
import { paged, pageOf } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'
import { memberOf } from './member.ts'
import { accessOf, feedOf, mayRead } from './social.access.ts'
import { showEntry } from './social.show.ts'

/** The part of the social service that returns lists of network entries. */
export const feeds = service()

/** Responds with one page of a list of entries, the newest first. Marks the entries on this page as read. */
function sendEntries(c: Context, entries: EntryRecord[]) {
  const me = signedIn(c).id
  const sorted = [...entries].sort((one, other) => other.publishedAt.localeCompare(one.publishedAt))
  for (const { readBy } of pageOf(c, sorted).elements) if (!readBy.includes(me)) readBy.push(me)
  return paged(
    c,
    sorted.map((entry) => showEntry(c, entry)),
    'publishedAt: DESC',
  )
}

/**
 * Returns the entries of a feed in the network that the URL names. Without `feedId`, returns those of the
 * global feed.
 */
function oneFeed(c: Context, feedId?: number) {
  const { instanceId } = accessOf(c).network
  if (!mayRead(c, { instanceId, feedId })) refuse(403, 'ACCESS_DENIED')
  return feedOf(c).filter((entry) => entry.feedId === feedId)
}

/**
 * Returns the entries of several networks, which the request lists. Skips networks to which the user has no
 * access.
 */
function severalNetworks(c: Context) {
  signedIn(c)
  const asked = c.req.query('instances')?.split(',') ?? []
  return c.env.records.networks
    .filter(({ id, instanceId }) => asked.includes(String(instanceId)) && memberOf(c).networks[id])
    .flatMap(({ instanceId }) => feedOf(c, instanceId))
}

function byPerson(c: Context, entries: EntryRecord[]) {
  const key = c.req.param('person')
  const id = key === 'me' ? signedIn(c).id : Number(key)
  return entries.filter(({ personId }) => personId === id)
}

feeds.get('/instances/threads', (c) => {
  const isGlobal = c.req.query('global') === 'true'
  const entries = severalNetworks(c).filter(({ feedId }) => !isGlobal || !feedId)
  return sendEntries(c, entries)
})

feeds.get('/instances/:instance/threads/global', (c) => sendEntries(c, oneFeed(c)))

feeds.get('/instances/:instance/roles/:feed/threads', (c) =>
  sendEntries(c, oneFeed(c, Number(c.req.param('feed')))),
)

feeds.get('/instances/:instance/search', (c) => {
  const { q = '', hashtag, roleId } = c.req.query()
  const found = (roleId ? oneFeed(c, Number(roleId)) : feedOf(c)).filter(({ body = '' }) => {
    const text = body.toLowerCase()
    const isTagged = !hashtag || text.match(/#\w+/g)?.includes(`#${hashtag.toLowerCase()}`)
    return isTagged && text.includes(q.toLowerCase())
  })
  return sendEntries(c, found)
})

feeds.get('/instances/:instance/participants/:person/threads', (c) =>
  sendEntries(c, byPerson(c, feedOf(c))),
)

feeds.get('/participants/:person/threads', (c) => sendEntries(c, byPerson(c, severalNetworks(c))))
