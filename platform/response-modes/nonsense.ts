import { createMiddleware } from 'hono/factory'
import type { Context, Env } from '../rules/service.ts'
import { hasResponseMode } from './has-response-mode.ts'

const json = 'application/json'
const logInPage = '<!doctype html><html><body><h1>Welcome to our guest network</h1></body></html>'

const wrongBodies = [
  { body: 'null', type: json },
  { body: logInPage, type: 'text/html' },
  { body: '{}', type: json },
]

/** Returns how often the app has sent the same request, including this time. */
function timesAsked(c: Context) {
  const { pathname, searchParams } = new URL(c.req.url)
  return c.env.platform.requests.filter(
    ({ method, path, query }) =>
      method === c.req.method && path === pathname && String(query) === String(searchParams),
  ).length
}

/**
 * Replaces each JSON response by a 200 with a wrong body, while a test has set `platform.responseMode` to
 * 'nonsense'. The service still processes the request. If the app repeats it, it gets another wrong body.
 */
export const nonsense = createMiddleware<Env>(async (c, next) => {
  if (!hasResponseMode(c, 'nonsense')) return next()

  const { body, type } = wrongBodies[(timesAsked(c) - 1) % wrongBodies.length]!
  await next()
  if (!c.res.headers.get('Content-Type')?.startsWith(json)) return
  // Assigning a response to `c.res` keeps the headers of the previous one. Without its CORS headers, the page
  // could not read the wrong body.
  c.res = new Response(body, { headers: { 'Content-Type': type } })
})
