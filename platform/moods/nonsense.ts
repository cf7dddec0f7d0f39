import { createMiddleware } from 'hono/factory'
import type { Context, Env } from '../rules/service.ts'
import { isInMood } from './is-in-mood.ts'

const json = 'application/json'
const logInPage = '<!doctype html><html><body><h1>Welcome to our guest network</h1></body></html>'

const wrongBodies = [
  { body: 'null', type: json },
  { body: logInPage, type: 'text/html' },
  { body: '{}', type: json },
]

/** Returns how often the same request has been sent, including this time. */
function timesAsked(c: Context) {
  const { pathname, searchParams } = new URL(c.req.url)
  return c.env.platform.requests.filter(
    ({ method, path, query }) =>
      method === c.req.method && path === pathname && String(query) === String(searchParams),
  ).length
}

/**
 * In the mood 'nonsense', the services process requests as usual, but replace each JSON response by a 200
 * with a wrong body. A repeated request gets each of the wrong bodies in turn.
 */
export const nonsense = createMiddleware<Env>(async (c, next) => {
  if (!isInMood(c, 'nonsense')) return next()

  const { body, type } = wrongBodies[(timesAsked(c) - 1) % wrongBodies.length]!
  await next()
  if (!c.res.headers.get('Content-Type')?.startsWith(json)) return
  // This keeps the other headers. Without those for CORS, the page could not read the response.
  c.res = new Response(body, { headers: { 'Content-Type': type } })
})
