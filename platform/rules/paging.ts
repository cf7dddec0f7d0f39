import { refuse } from './refuse.ts'
import type { Context } from './service.ts'

function wholeNumber(c: Context, name: string, absent: number) {
  const value = c.req.query(name) ?? String(absent)
  return /^\d+$/.test(value) ? Number(value) : refuse(400, 'BAD_REQUEST', name)
}

/** The page of a list that is asked for. */
export function pageOf<T>(c: Context, list: T[]) {
  const limit = wholeNumber(c, 'limit', 20) || refuse(400, 'BAD_REQUEST', 'limit')
  const page = wholeNumber(c, 'page', 0)
  const elements = list.slice(page * limit, (page + 1) * limit)
  return { limit, page, elements, totalPages: Math.ceil(list.length / limit) }
}

/** Answers it; `sort` names the order that the list is in, such as "date: DESC". */
export function paged(c: Context, list: unknown[], sort: string) {
  const { limit, page, elements, totalPages } = pageOf(c, list)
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
