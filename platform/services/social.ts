import { savedBody } from '../rules/body.ts'
import { paged } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { session, signedIn } from '../rules/session.ts'
import { noTenant } from '../rules/tenant.ts'
import { memberOf } from './member.ts'
import { webinars } from './social.webinars.ts'

/** The hub's networks, which this service calls instances, and its webinars. */
export const social = service(session, noTenant).route('/', webinars)

/** What was written in a network to which the person has access. */
function entriesOf(c: Context) {
  signedIn(c)
  const { entries, networks } = c.env.records
  const network = networks.find(({ instanceId }) => String(instanceId) === c.req.param('instance'))
  if (!network) refuse(404, 'INSTANCE_NOT_FOUND')
  if (!memberOf(c).networks[network.id]) refuse(403, 'ACCESS_DENIED')
  return entries.filter(({ instanceId }) => instanceId === network.instanceId)
}

social.get('/instances/:instance/participants/me', (c) => {
  const { id } = signedIn(c)
  const unread = entriesOf(c).filter(({ readBy }) => !readBy.includes(id))
  return c.json({ id, unreadThread: unread.length })
})

social.get('/instances/:instance/hashtags', (c) => {
  const words = entriesOf(c).flatMap(({ body }) => body.match(/#\w+/g) ?? [])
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
  const entry = entriesOf(c).find(({ token }) => token === c.req.param('thread'))
  if (!entry) refuse(404, 'THREAD_NOT_FOUND')
  await savedBody(c)
  const others = entry.likes.filter((personId) => personId !== id)
  entry.likes = c.req.method === 'DELETE' ? others : [...others, id]
  return c.json({ type: 'like' })
})
