import { createMiddleware } from 'hono/factory'
import { contentsInDutch } from '../records/contents.dutch.ts'
import type { Context, Env } from './service.ts'

const readsDutch = (c: Context) => c.req.header('X-ORVN-Language')?.startsWith('nl')

/** Translates a text to Dutch. If it contains markup, translates each text between two tags. */
const inDutch = (text: string) =>
  text.replace(/[^<>]+/g, (piece) =>
    Object.hasOwn(contentsInDutch, piece) ? contentsInDutch[piece]! : piece,
  )

/** Returns records as JSON, with their texts in the language that the request asks for. */
export function toTranslatedJson(c: Context, records: unknown) {
  if (!readsDutch(c)) return JSON.stringify(records)
  return JSON.stringify(records, (_, value) => (typeof value === 'string' ? inDutch(value) : value))
}

/**
 * Translates the responses of the hub services to Dutch if the request asks for it. Texts without a
 * translation stay in English.
 */
export const inLanguage = createMiddleware<Env>(async (c, next) => {
  await next()
  if (!readsDutch(c) || !c.res.headers.get('Content-Type')?.includes('/json')) return
  c.res = new Response(toTranslatedJson(c, await c.res.json()), c.res)
})
