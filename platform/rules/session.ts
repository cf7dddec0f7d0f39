import { randomUUID } from 'node:crypto'
import { createMiddleware } from 'hono/factory'
import { sign, verify } from 'hono/jwt'
import { JwtTokenExpired } from 'hono/utils/jwt/types'
import { localDeployment } from '../../settings/deployment.ts'
import type { Person } from '../records/people.ts'
import type { Records } from '../records/records.ts'
import { refuse } from './refuse.ts'
import type { Context, Env } from './service.ts'

type Use = 'access' | 'refresh'

const secret = localDeployment.CAVORA_CLIENT_SECRET

/**
 * Creates a session token. The platform does not store tokens but checks their signature, so that users stay
 * signed in when the development server restarts.
 */
const createToken = (person: Person, use: Use, seconds: number) =>
  sign({ sub: String(person.id), use, exp: Date.now() / 1000 + seconds, jti: randomUUID() }, secret)

/** Creates the response to a sign-in. `seconds` is the lifetime of the access token. */
export const createSession = async (person: Person, seconds: number) => ({
  access_token: await createToken(person, 'access', seconds),
  token_type: 'bearer',
  refresh_token: await createToken(person, 'refresh', 30 * 24 * 3600),
  expires_in: seconds,
})

/** Returns the person to whom a token belongs. Throws an error code if the token is not valid. */
export async function readToken(records: Records, token: string, use: Use): Promise<Person> {
  const claims = await verify(token, secret, 'HS256').catch((error) => {
    throw new Error(error instanceof JwtTokenExpired ? 'TOKEN_EXPIRED' : 'INVALID_TOKEN')
  })
  const person = records.people.find(({ id }) => String(id) === claims.sub)
  if (!person || claims.use !== use) throw new Error('INVALID_TOKEN')
  return person
}

export const bearerToken = (header: string) => /^bearer (.+)$/i.exec(header)?.[1] ?? ''

/**
 * Finds out which person has sent a request, by the token in the Authorization header or, for pictures and
 * files, in the URL. A request without a token comes from a visitor.
 */
export const session = createMiddleware<Env>(async (c, next) => {
  const header = c.req.header('Authorization')
  const token = header === undefined ? c.req.query('access_token') : bearerToken(header)
  if (header !== undefined || token) {
    const person = await readToken(c.env.records, token ?? '', 'access').catch((error: Error) =>
      refuse(401, error.message),
    )
    c.set('person', person)
  }
  await next()
})

/** Returns the signed-in person. Refuses the request of a visitor. */
export const signedIn = (c: Context) => c.get('person') ?? refuse(401, 'UNAUTHORIZED')
