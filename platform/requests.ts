import { setTimeout as wait } from 'node:timers/promises'
import { createMiddleware } from 'hono/factory'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { hosts } from './hosts.ts'
import type { Context, Env } from './rules/service.ts'

export interface SeenRequest {
  /** "SEND" for what came over the realtime channel. */
  method: string
  host: string
  path: string
  query: URLSearchParams
  /** By lower-case name. */
  headers: Record<string, string>
  /** Parsed when it was JSON, else text; of a file nothing. */
  body: unknown
}

/** What a request gets instead of its usual answer; with a delay alone, the usual one comes late. */
export interface ChosenAnswer {
  status?: ContentfulStatusCode
  /** Sent as JSON. */
  body?: unknown
  /** In milliseconds. */
  delay?: number
  /** The answer waits for this; see `gate`. */
  until?: Promise<void>
  /** Cuts the connection, as a lost network does. */
  isLost?: boolean
  /** For so many requests; absent, for good. */
  times?: number
}

/** For what must come after something else, however long that takes. */
export function gate() {
  let letThrough!: () => void
  const until = new Promise<void>((resolve) => (letThrough = resolve))
  return { until, letThrough }
}

const parts = (path: string) => path.split('/').filter(Boolean)

/** Whether it is a request such as "GET /qln/v1/course/:id/step"; ":id" is any one part. */
export function isRequest(pattern: string, method: string, path: string) {
  const [wantedMethod, wantedPath = ''] = pattern.split(' ')
  const wanted = parts(wantedPath)
  const found = parts(path)
  return (
    method === wantedMethod &&
    wanted.length === found.length &&
    wanted.every((part, index) => part.startsWith(':') || part === found[index])
  )
}

/** Whether a path is one such as "/hubs/:hub/news/:id?", whose last part may be left out. */
export const isAt = (pattern: string, path: string) =>
  [pattern, pattern.replace(/:\w+\?$/, '')].some((one) => isRequest(`GET ${one}`, 'GET', path))

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** Read as bytes, from which a service can still get whatever form it needs. */
async function readBody(c: Context) {
  const isFile = new URL(c.req.url).hostname === hosts.uploads
  return isFile ? undefined : parse(new TextDecoder().decode(await c.req.arrayBuffer()))
}

async function see(c: Context): Promise<SeenRequest> {
  const { hostname, pathname, searchParams } = new URL(c.req.url)
  return {
    method: c.req.method,
    host: hostname,
    path: pathname,
    query: searchParams,
    headers: c.req.header(),
    body: await readBody(c),
  }
}

/** Notes each request, then gives the answer that a test has chosen for it, if there is one. */
export const observe = createMiddleware<Env>(async (c, next) => {
  const { requests, answers } = c.env.platform
  const seen = await see(c)
  requests.push(seen)

  const chosen = answers.find(
    ({ request, times }) => times !== 0 && isRequest(request, seen.method, seen.path),
  )
  if (!chosen) return next()
  if (chosen.times) chosen.times -= 1
  if (chosen.delay) await wait(chosen.delay)
  await chosen.until
  if (chosen.isLost) {
    // A socket that merely closes makes browsers ask again by themselves, without telling the page.
    c.env.incoming?.socket.end('lost')
    return new Promise<never>(() => {})
  }
  if (chosen.status === undefined) return next()
  return chosen.body === undefined
    ? c.body(null, chosen.status)
    : c.json(chosen.body, chosen.status)
})
