import { createMiddleware } from 'hono/factory'
import { isRecord } from '../../app/_core/kernel/fields.ts'
import { matchesPath } from '../requests.ts'
import type { Env } from '../rules/service.ts'
import { type AnyShape, isRequired } from './shape.ts'
import { answerShapes } from './sparse-answers.ts'

export interface Gaps {
  /** Whether the optional fields are missing from the response ('absent') or null. */
  as: 'absent' | 'null'
  /** Whether to keep optional nested records and lists, with only their required fields: `content: {}`. */
  keepsNested: boolean
  /**
   * Optional fields that stay, such as "content.title", because the tested screen cannot be reached without
   * them.
   */
  kept: string[]
}

const isNested = (value: unknown) => [value].flat().some(isRecord)

function removeOptionalFields(value: unknown, shape: AnyShape, gaps: Gaps, above = ''): unknown {
  if (Array.isArray(value))
    return value.map((item) => removeOptionalFields(item, shape, gaps, above))
  if (!isRecord(value)) return value

  const fields = Object.entries(value).flatMap(([name, field]) => {
    const entry = shape[name]
    const path = above + name
    const isKept = gaps.kept.some((one) => `${one}.`.startsWith(`${path}.`))
    const stays = isRequired(entry) || isKept || (gaps.keepsNested && isNested(field))
    if (!stays) return gaps.as === 'null' ? [[name, null]] : []
    return [
      [name, entry === true ? field : removeOptionalFields(field, entry ?? {}, gaps, `${path}.`)],
    ]
  })
  return Object.fromEntries(fields)
}

/**
 * Removes all fields from the responses that the app's types declare optional, while a test has set
 * `platform.responseMode` to 'sparse'.
 */
export const sparse = createMiddleware<Env>(async (c, next) => {
  await next()
  const { responseMode, gaps } = c.env.platform
  const { ok, status, headers } = c.res
  if (responseMode !== 'sparse' || !ok || !headers.get('Content-Type')?.includes('/json')) return

  const { pathname } = new URL(c.req.url)
  // Throw if `answerShapes` does not list the URL. Otherwise the response would stay complete, and the test
  // would prove nothing without anybody noticing.
  const found = Object.entries(answerShapes).find(([pattern]) => matchesPath(pattern, pathname))
  if (!found) throw new Error(`sparse-answers.ts does not say what ${pathname} answers`)
  const [, shape] = found
  if (shape === 'whole') return

  const body: unknown = await c.res.json()
  const sent = removeOptionalFields(body, typeof shape === 'function' ? shape(body) : shape, gaps)
  c.res = Response.json(sent, { status })
})
