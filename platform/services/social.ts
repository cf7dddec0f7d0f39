/*
 * Combines the routers for webinars, feeds and threads under one session rule, and adds the routes
 * for unread entries, hashtags and likes. These work on the same stored entries: a feed marks
 * entries as read, and the unread count here goes down as a result.
 */
import { savedBody } from '../rules/body.ts'
import { paged } from '../rules/paging.ts'
import { service } from '../rules/service.ts'
import { session, signedIn } from '../rules/session.ts'
import { noTenant } from '../rules/tenant.ts'
import { entriesOf, entryOf, feedOf } from './social.access.ts'
import { feeds } from './social.feeds.ts'
import { threads } from './social.threads.ts'
import { webinars } from './social.webinars.ts'

/** The social service, which contains the hub's networks and webinars. It calls a network an "instance". */
export const social = service(session, noTenant)
  .route('/', webinars)
  .route('/', feeds)
  .route('/', threads)

social.get('/instances/:instance/participants/me', (c) => {
  const { id } = signedIn(c)
  // Comments do not count as unread, because `feedOf` leaves them out.
  const unread = feedOf(c).filter(({ readBy }) => !readBy.includes(id))
  return c.json({ id, unreadThread: unread.length })
})

social.get('/instances/:instance/hashtags', (c) => {
  const words = entriesOf(c).flatMap(({ body }) => body?.match(/#\w+/g) ?? [])
  // Removes the "#" and exact duplicates. "Care" and "care" remain two tags, and capitals sort
  // first.
  const tags = [...new Set(words.map((word) => word.slice(1)))].sort()
  const begin = c.req.query('hashtag')?.toLowerCase() ?? ''
  const found = tags.filter((tag) => tag.toLowerCase().startsWith(begin))
  return paged(
    c,
    found.map((tag) => ({ tag })),
    'tag: ASC',
  )
})

const like = '/instances/:instance/threads/:thread/reactions/like'

social.on(['PUT', 'POST', 'DELETE'], [like], async (c) => {
  const { id } = signedIn(c)
  const entry = entryOf(c)
  await savedBody(c)
  // Removes the user before adding them again, so a repeated like counts once: for user 9, [4, 9]
  // stays [4, 9], and DELETE leaves [4].
  const others = entry.likes.filter((personId) => personId !== id)
  entry.likes = c.req.method === 'DELETE' ? others : [...others, id]
  return c.json({ type: 'like' })
})
