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

/** How often the same has been asked, this time included. */
function timesAsked(c: Context) {
  const { pathname, searchParams } = new URL(c.req.url)
  return c.env.platform.requests.filter(
    ({ method, path, query }) =>
      method === c.req.method && path === pathname && String(query) === String(searchParams),
  ).length
}

/**
 * In this mood the services do their work, but what they would answer in JSON is a 200 with a wrong
 * body. A request that is repeated meets each of them in turn.
 */
export const nonsense = createMiddleware<Env>(async (c, next) => {
  if (!isInMood(c, 'nonsense')) return next()

  const { body, type } = wrongBodies[(timesAsked(c) - 1) % wrongBodies.length]!
  await next()
  if (!c.res.headers.get('Content-Type')?.startsWith(json)) return
  // The other headers stay, those that let the page read the answer among them.
  c.res = new Response(body, { headers: { 'Content-Type': type } })
})
