import { type Fields, isRecord } from '../../app/_core/kernel/fields.ts'
import { refuse } from './refuse.ts'
import type { Context } from './service.ts'

async function json(c: Context): Promise<unknown> {
  if (!c.req.header('Content-Type')?.startsWith('application/json')) refuse(400, 'BODY_NOT_JSON')
  return c.req.json().catch(() => refuse(400, 'BODY_NOT_JSON'))
}

export async function recordBody(c: Context): Promise<Fields> {
  const body = await json(c)
  return isRecord(body) ? body : refuse(400, 'BODY_NOT_A_RECORD')
}

export async function recordsBody(c: Context): Promise<Fields[]> {
  const body = await json(c)
  const isList = Array.isArray(body) && body.every(isRecord)
  return isList ? body : refuse(400, 'BODY_NOT_A_LIST_OF_RECORDS')
}

/**
 * Returns the records in the body of a request. Most requests of the app's models send a list, even for a
 * single record. Refuses records that repeat a key of the URL, such as `hubsSlug`.
 */
export async function listBody(c: Context): Promise<Fields[]> {
  const body = await recordsBody(c)
  refusePathKeys(body)
  return body
}

/**
 * Returns the record that a request saves. A PUT sends the record itself, and a POST sends a list with one
 * record.
 */
export async function savedBody(c: Context): Promise<Fields> {
  if (c.req.method === 'POST') return (await listBody(c))[0] ?? refuse(400, 'BODY_EMPTY')
  const body = await recordBody(c)
  refusePathKeys([body])
  return body
}

function refusePathKeys(records: Fields[]) {
  const names = records.flatMap((record) => Object.keys(record))
  const pathKey = names.find((name) => /^(hubs|instances|profiles|webinars)[A-Z]/.test(name))
  if (pathKey) refuse(400, 'PATH_KEY_IN_BODY', pathKey)
}

export async function formBody(c: Context): Promise<Partial<Record<string, string>>> {
  const type = 'application/x-www-form-urlencoded'
  if (!c.req.header('Content-Type')?.startsWith(type)) refuse(400, 'BODY_NOT_A_FORM')
  return Object.fromEntries(new URLSearchParams(await c.req.text()))
}
