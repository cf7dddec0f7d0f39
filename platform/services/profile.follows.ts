import type { SentContact } from '../../app/_core/data/records/social-network.ts'
import type { Person } from '../records/people.ts'
import { listBody } from '../rules/body.ts'
import { paged } from '../rules/paging.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, service } from '../rules/service.ts'
import { signedIn } from '../rules/session.ts'

/** The part of the profile service for the people in networks, and for who follows whom. */
export const follows = service()

const profile = '/profiles/:person'

function personOf(c: Context) {
  const key = c.req.param('person')
  const person = c.env.records.people.find(({ id }) => String(id) === key)
  return key === 'me' ? signedIn(c) : (person ?? refuse(404, 'PROFILE_NOT_FOUND'))
}

/**
 * Returns the ids of the networks that a request names. Two parts of the app send them, each with its own
 * spelling of the parameter.
 */
const askedNetworks = (c: Context) =>
  [...(c.req.queries('socialnetwork') ?? []), ...(c.req.queries('socialNetworks') ?? [])].flatMap(
    (ids) => ids.split(','),
  )

/** Whether a person belongs to one of the networks that the request names. */
function isInNetworks(c: Context, personId: number) {
  const { members, networks } = c.env.records
  const member = members.find((one) => one.personId === personId)
  const asked = askedNetworks(c)
  return networks.some(
    ({ id, instanceId }) => asked.includes(`${instanceId}`) && member?.networks[id],
  )
}

const followersOf = (c: Context, id: number) =>
  c.env.records.follows.filter(({ following }) => following === id).map(({ personId }) => personId)

const followedBy = (c: Context, id: number) =>
  c.env.records.follows.filter(({ personId }) => personId === id).map(({ following }) => following)

/**
 * Returns a person as the service sends them. The query parameter `data` names the optional parts, such as
 * the biography.
 */
function show(c: Context, { id, name, biography }: Person): SentContact {
  const me = signedIn(c).id
  const parts = c.req.queries('data')?.flatMap((names) => names.split(',')) ?? []
  const following = followedBy(c, me).includes(id)
  const relation: Partial<SentContact> =
    id === me
      ? { connection: 'IS_YOU' }
      : { connection: following ? 'CONNECTED' : 'NOT_CONNECTED', following }
  const count = (ids: number[]) => ids.filter((one) => isInNetworks(c, one)).length
  return {
    id,
    name,
    ...(parts.includes('BIOGRAPHY') && { biography }),
    ...(parts.includes('CONNECTED') && relation),
    ...(parts.includes('STATISTICS') && {
      statistics: { followers: count(followersOf(c, id)), following: count(followedBy(c, id)) },
    }),
  }
}

function list(c: Context, ids: number[]) {
  signedIn(c)
  const q = c.req.query('q')?.toLowerCase() ?? ''
  if (askedNetworks(c).length === 0) refuse(400, 'BAD_REQUEST', 'socialnetwork')
  const found = c.env.records.people
    .filter(({ id }) => ids.includes(id) && isInNetworks(c, id))
    .filter(({ name }) => name.toLowerCase().includes(q))
    .sort((one, other) => one.name.localeCompare(other.name))
  return paged(
    c,
    found.map((person) => show(c, person)),
    'name: ASC',
  )
}

// Return the people of a network only if the request names one. Without a network, the same URL asks for
// complete profiles, which `profile.records.ts` returns.
follows.get('/profiles', async (c, next) => {
  const everybody = c.env.records.people.map(({ id }) => id)
  return c.req.query('socialnetwork') ? list(c, everybody) : next()
})
follows.get(profile, async (c, next) =>
  c.req.query('socialnetwork') ? c.json(show(c, personOf(c))) : next(),
)

follows.get(`${profile}/following`, (c) => list(c, followedBy(c, personOf(c).id)))
follows.get(`${profile}/followers`, (c) => {
  const ids = followersOf(c, personOf(c).id)
  if (askedNetworks(c).length > 0) return list(c, ids)
  // Only the chat requests followers without naming a network. It needs all followers of the user, so refuse
  // such requests for the followers of anybody else.
  if (personOf(c) !== signedIn(c)) refuse(400, 'BAD_REQUEST', 'socialnetwork')
  const followers = c.env.records.people
    .filter(({ id }) => ids.includes(id))
    .map((person) => ({ ...show(c, person), fullName: person.fullName, avatar: person.avatar }))
  return paged(c, followers, 'id: ASC')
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
