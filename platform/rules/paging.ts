import { refuse } from './refuse.ts'
import type { Context } from './service.ts'

function wholeNumber(c: Context, name: string, absent: number) {
  const value = c.req.query(name) ?? String(absent)
  return /^\d+$/.test(value) ? Number(value) : refuse(400, 'BAD_REQUEST', name)
}

/** One page of a list; `sort` names the order that the list is in, such as "date: DESC". */
export function paged(c: Context, list: unknown[], sort: string) {
  const limit = wholeNumber(c, 'limit', 20) || refuse(400, 'BAD_REQUEST', 'limit')
  const page = wholeNumber(c, 'page', 0)
  const elements = list.slice(page * limit, (page + 1) * limit)
  const totalPages = Math.ceil(list.length / limit)
  const pagination = {
    limit,
    page,
    elements: elements.length,
    'total-pages': totalPages,
    'total-elements': list.length,
    'is-first': page === 0,
    'is-last': page >= totalPages - 1,
    sort,
  }
  const pairs = Object.entries(pagination).map(([name, value]) => `${name}=${value}`)
  c.header('X-Orvn-Pagination', pairs.join(';'))
  return c.json(elements)
}
