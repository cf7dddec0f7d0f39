import { createMiddleware } from 'hono/factory'
import { contentsInDutch } from '../records/contents.dutch.ts'
import type { Context, Env } from './service.ts'

const readsDutch = (c: Context) => c.req.header('X-ORVN-Language')?.startsWith('nl')

/** A whole text, or each piece between the tags of a markup. */
const inDutch = (text: string) =>
  text.replace(/[^<>]+/g, (piece) =>
    Object.hasOwn(contentsInDutch, piece) ? contentsInDutch[piece]! : piece,
  )

/** Records as JSON, in the language that the request asks for. */
export function asRead(c: Context, records: unknown) {
  if (!readsDutch(c)) return JSON.stringify(records)
  return JSON.stringify(records, (_, value) => (typeof value === 'string' ? inDutch(value) : value))
}

/** The hub services answer in the reader's language, as far as the hub has its texts in it. */
export const inLanguage = createMiddleware<Env>(async (c, next) => {
  await next()
  if (!readsDutch(c) || !c.res.headers.get('Content-Type')?.includes('/json')) return
  c.res = new Response(asRead(c, await c.res.json()), c.res)
})
