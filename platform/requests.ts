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
  /** The headers of the request. Their names are in lower case. */
  headers: Record<string, string>
  /** The body of the request: the parsed JSON, or else the text. Undefined for an uploaded file. */
  body: unknown
}

/**
 * A response that a test has chosen for a request. If only a delay is set, the usual response arrives late.
 */
export interface ChosenAnswer {
  status?: ContentfulStatusCode
  /** The body of the response, which is sent as JSON. */
  body?: unknown
  /** The time in ms by which the response is delayed. */
  delay?: number
  /** Delays the response until this promise resolves. `gate` creates such a promise. */
  until?: Promise<void>
  /** Whether to cut the connection instead of responding, as happens when the network is lost. */
  isLost?: boolean
  /** The number of requests that get this response. If it is missing, all of them do. */
  times?: number
}

/** Returns a promise and the function that resolves it. With them, a test decides when a response arrives. */
export function gate() {
  let release!: () => void
  const until = new Promise<void>((resolve) => (release = resolve))
  return { until, release }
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
export const matchesPath = (pattern: string, path: string) =>
  [pattern, pattern.replace(/:\w+\?$/, '')].some((one) => isRequest(`GET ${one}`, 'GET', path))

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/**
 * Returns the body of a request, to record it. Reads the body as bytes, because the service can then still
 * read it in any other form.
 */
async function readBody(c: Context) {
  const isFile = new URL(c.req.url).hostname === hosts.uploads
  return isFile ? undefined : parse(new TextDecoder().decode(await c.req.arrayBuffer()))
}

async function describeRequest(c: Context): Promise<SeenRequest> {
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
export const recordRequests = createMiddleware<Env>(async (c, next) => {
  const { requests, answers } = c.env.platform
  const seen = await describeRequest(c)
  requests.push(seen)

  const chosen = answers.find(
    ({ request, times }) => times !== 0 && isRequest(request, seen.method, seen.path),
  )
  if (!chosen) return next()
  if (chosen.times) chosen.times -= 1
  if (chosen.delay) await wait(chosen.delay)
  await chosen.until
  if (chosen.isLost) {
    // Send an invalid response before closing the connection. Otherwise browsers would repeat the request,
    // and the page would not notice the error.
    c.env.incoming?.socket.end('lost')
    return new Promise<never>(() => {})
  }
  if (chosen.status === undefined) return next()
  return chosen.body === undefined
    ? c.body(null, chosen.status)
    : c.json(chosen.body, chosen.status)
})
