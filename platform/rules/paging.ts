import { refuse } from './refuse.ts'
import type { Context } from './service.ts'

function wholeNumber(c: Context, name: string, absent: number) {
  const value = c.req.query(name) ?? String(absent)
  return /^\d+$/.test(value) ? Number(value) : refuse(400, 'BAD_REQUEST', name)
}

/** Returns the part of a list that the request asks for with the parameters `limit` and `page`. */
export function pageOf<T>(c: Context, list: T[]) {
  const limit = wholeNumber(c, 'limit', 20) || refuse(400, 'BAD_REQUEST', 'limit')
  const page = wholeNumber(c, 'page', 0)
  const elements = list.slice(page * limit, (page + 1) * limit)
  return { limit, page, elements, totalPages: Math.ceil(list.length / limit) }
}

/**
 * Returns the value of the header "X-Orvn-Pagination", which describes a page of a list. `total` is the
 * number of elements on all pages.
 */
export function paginationHeader(
  { limit, page, elements }: { limit: number; page: number; elements: unknown[] },
  total: number,
  sort: string,
) {
  const totalPages = Math.ceil(total / limit)
  const pagination = {
    limit,
    page,
    elements: elements.length,
    'total-pages': totalPages,
    'total-elements': total,
    'is-first': page === 0,
    'is-last': page >= totalPages - 1,
    sort,
  }
  return Object.entries(pagination)
    .map(([name, value]) => `${name}=${value}`)
    .join(';')
}

/** Responds with the requested page of a list. `sort` names the list's order, such as "date: DESC". */
export function paged(c: Context, list: unknown[], sort: string) {
  const page = pageOf(c, list)
  c.header('X-Orvn-Pagination', paginationHeader(page, list.length, sort))
  return c.json(page.elements)
}
