import { refuse } from './refuse.ts'
import type { Context } from './service.ts'

type Fields = Record<string, unknown>

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

async function json(c: Context): Promise<unknown> {
  if (!c.req.header('Content-Type')?.startsWith('application/json')) refuse(400, 'BODY_NOT_JSON')
  return c.req.json().catch(() => refuse(400, 'BODY_NOT_JSON'))
}

export async function recordBody(c: Context): Promise<Fields> {
  const body = await json(c)
  return isRecord(body) ? body : refuse(400, 'BODY_NOT_A_RECORD')
}

/** What REST models post: a list, also for one record, without the keys that the path holds. */
export async function listBody(c: Context): Promise<Fields[]> {
  const body = await json(c)
  if (!Array.isArray(body) || !body.every(isRecord)) refuse(400, 'BODY_NOT_A_LIST_OF_RECORDS')
  const pathKey = body
    .flatMap(Object.keys)
    .find((key) => /^(hubs|instances|profiles|webinars)[A-Z]/.test(key))
  if (pathKey) refuse(400, 'PATH_KEY_IN_BODY', pathKey)
  return body
}

export async function formBody(c: Context): Promise<Partial<Record<string, string>>> {
  const type = 'application/x-www-form-urlencoded'
  if (!c.req.header('Content-Type')?.startsWith(type)) refuse(400, 'BODY_NOT_A_FORM')
  return Object.fromEntries(new URLSearchParams(await c.req.text()))
}
