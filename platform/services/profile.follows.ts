import type { SentContact } from '../../app/_core/data/records/social-network.ts'
import type { Person } from '../records/people.ts'
import { listBody } from '../rules/body.ts'
import { paged } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'

/** Who follows whom in the hub's networks. */
export const follows = service()

const profile = '/profiles/:person'

function personOf(c: Context) {
  const key = c.req.param('person')
  const person = c.env.records.people.find(({ id }) => String(id) === key)
  return key === 'me' ? signedIn(c) : (person ?? refuse(404, 'PROFILE_NOT_FOUND'))
}

/** `data` names the parts that come along. */
function show(c: Context, { id, name, biography }: Person): SentContact {
  const { follows } = c.env.records
  const me = signedIn(c).id
  const parts = c.req.queries('data')?.flatMap((names) => names.split(',')) ?? []
  const following = follows.some((one) => one.personId === me && one.following === id)
  const connection = following ? 'CONNECTED' : 'NOT_CONNECTED'
  return {
    id,
    name,
    ...(parts.includes('BIOGRAPHY') && { biography }),
    ...(parts.includes('CONNECTED') && {
      connection: id === me ? 'IS_YOU' : connection,
      following,
    }),
    ...(parts.includes('STATISTICS') && {
      statistics: {
        followers: follows.filter((one) => one.following === id).length,
        following: follows.filter((one) => one.personId === id).length,
      },
    }),
  }
}

/** The networks are those in which both are; the demo people share all of them. */
function list(c: Context, ids: number[]) {
  const q = c.req.query('q')?.toLowerCase() ?? ''
  // Two clients ask here, each with a spelling of its own.
  if (!c.req.query('socialnetwork') && !c.req.query('socialNetworks'))
    refuse(400, 'BAD_REQUEST', 'socialnetwork')
  const found = c.env.records.people.filter(
    ({ id, name }) => ids.includes(id) && name.toLowerCase().includes(q),
  )
  return paged(
    c,
    found.map((person) => show(c, person)),
    'name: ASC',
  )
}

follows.get(`${profile}/following`, (c) => {
  const { id } = personOf(c)
  const followed = c.env.records.follows.filter(({ personId }) => personId === id)
  return list(
    c,
    followed.map(({ following }) => following),
  )
})

follows.get(`${profile}/followers`, (c) => {
  const { id } = personOf(c)
  const followers = c.env.records.follows.filter(({ following }) => following === id)
  return list(
    c,
    followers.map(({ personId }) => personId),
  )
})

follows.on(['POST', 'DELETE'], [`${profile}/following`], async (c) => {
  const personId = signedIn(c).id
  const { id: following } = personOf(c)
  const [record] = await listBody(c)
  if (!Array.isArray(record?.socialnetwork)) refuse(400, 'BAD_REQUEST', 'socialnetwork')

  const { records } = c.env
  records.follows = records.follows.filter(
    (one) => one.personId !== personId || one.following !== following,
  )
  if (c.req.method === 'POST') records.follows.push({ personId, following })
  return c.json([record])
})
