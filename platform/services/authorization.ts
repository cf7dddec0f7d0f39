import { createMiddleware } from 'hono/factory'
import { localDeployment } from '../../settings/deployment.ts'
import { formBody } from '../rules/body.ts'
import { refuse } from '../rules/refuse.ts'
import { type Context, type Env, service } from '../rules/service.ts'
import { createSession, readToken } from '../rules/session.ts'

const { CAVORA_CLIENT_ID, CAVORA_CLIENT_SECRET } = localDeployment
const credentials = Buffer.from(`${CAVORA_CLIENT_ID}:${CAVORA_CLIENT_SECRET}`).toString('base64')

const client = createMiddleware<Env>(async (c, next) => {
  if (c.req.header('Authorization') !== `Basic ${credentials}`) refuse(401, 'INVALID_CLIENT')
  await next()
})

export const authorization = service()

const personWithToken = (c: Context, token: string | undefined, use: 'access' | 'refresh') =>
  readToken(c.env.records, token ?? '', use).catch((error: Error) => refuse(400, error.message))

function personWithPassword(c: Context, username = '', password = '') {
  const { accounts, people } = c.env.records
  const account = accounts.find((one) => one.username === username.toLowerCase())
  if (!account || account.password !== password) refuse(400, 'BAD_CREDENTIALS')
  return people.find(({ id }) => id === account.personId) ?? refuse(400, 'BAD_CREDENTIALS')
}

async function personOfGrant(c: Context) {
  const { grant_type, username, password, refresh_token } = await formBody(c)
  if (grant_type === 'password') return personWithPassword(c, username, password)
  if (grant_type === 'refresh_token') return personWithToken(c, refresh_token, 'refresh')
  return refuse(400, 'UNSUPPORTED_GRANT_TYPE')
}

authorization.post('/oauth/token', client, async (c) =>
  c.json(await createSession(await personOfGrant(c), c.env.platform.tokenSeconds)),
)

/** Turns a token that came with an address into a session. */
authorization.post('/oauth/check_token', client, async (c) => {
  const { token } = await formBody(c)
  const person = await personWithToken(c, token, 'access')
  return c.json(await createSession(person, c.env.platform.tokenSeconds))
})
