import { setTimeout as wait } from 'node:timers/promises'
import { createMiddleware } from 'hono/factory'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { hosts } from './hosts.ts'
import type { Context, Env } from './rules/service.ts'

export interface SeenRequest {
  /** The HTTP method, or "SEND" for a message over the realtime channel. */
  method: string
  host: string
  path: string
  query: URLSearchParams
  /** The names are in lower case. */
  headers: Record<string, string>
  /** The parsed JSON, or else the text. Undefined for an uploaded file. */
  body: unknown
}

/** Replaces the usual response to a request. If only a delay is set, the usual response arrives late. */
export interface ChosenAnswer {
  status?: ContentfulStatusCode
  /** Sent as JSON. */
  body?: unknown
  /** In milliseconds. */
  delay?: number
  /** Delays the response until the promise resolves; see `gate`. */
  until?: Promise<void>
  /** Cuts the connection, as a lost network does. */
  isLost?: boolean
  /** The number of requests to which this applies. If absent, it applies to all. */
  times?: number
}

/** Returns a promise and the function that resolves it. With them, a test decides when a response arrives. */
export function gate() {
  let letThrough!: () => void
  const until = new Promise<void>((resolve) => (letThrough = resolve))
  return { until, letThrough }
}

const parts = (path: string) => path.split('/').filter(Boolean)

/** Whether a request matches a pattern such as "GET /qln/v1/course/:id/step". ":id" matches any segment. */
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

/** Whether a path matches a pattern such as "/hubs/:hub/news/:id?", whose last segment is optional. */
export const isAt = (pattern: string, path: string) =>
  [pattern, pattern.replace(/:\w+\?$/, '')].some((one) => isRequest(`GET ${one}`, 'GET', path))

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** Reads the body as bytes, because the service can then still read it in whatever form it needs. */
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

/** Records each request, then sends the response that a test has chosen for it, if there is one. */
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
    // If the socket only closed, browsers would repeat the request without telling the page.
    c.env.incoming?.socket.end('lost')
    return new Promise<never>(() => {})
  }
  if (chosen.status === undefined) return next()
  return chosen.body === undefined
    ? c.body(null, chosen.status)
    : c.json(chosen.body, chosen.status)
})
