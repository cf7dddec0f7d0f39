/**
 * Describes which page of a list a response contains, and how many pages and records there are. Pages are
 * counted from 0.
 */
export interface Pagination {
  limit?: number
  page?: number
  elements?: number
  totalPages?: number
  totalElements?: number
  isFirst?: boolean
  isLast?: boolean
  /**
   * The order of the list, such as "date: DESC". On a list, this field hides the method `sort`, so sort a copy:
   * `[...list].sort()`.
   */
  sort?: string
  total: number
  numberOfPages: number
}

type Value = number | boolean | string | undefined

/**
 * Parses the header "X-Orvn-Pagination". Adds `total` and `numberOfPages`, which some services omit or name
 * differently.
 */
export function formatPagination(header: string): Pagination {
  const fields = paginationHeaderToObject(header)
  return {
    ...fields,
    total: firstCount(fields.total, fields.totalElements),
    numberOfPages: firstCount(fields.numberOfPages, fields.totalPages),
  }
}

/**
 * Parses the response header "X-Orvn-Pagination", which has the form "limit=5;page=0;is-last=false". The
 * names become camel case: `isLast`.
 */
export function paginationHeaderToObject(header: string): Record<string, Value> {
  const fields: Record<string, Value> = {}
  for (const pair of header.split(';')) {
    const [name = '', value] = pair.split('=')
    if (name.trim()) fields[camelCase(name.trim())] = parseValue(value)
  }
  return fields
}

const firstCount = (...values: Value[]) =>
  values.find((value): value is number => typeof value === 'number' && value !== 0) ?? 0

const camelCase = (name: string) =>
  name.replace(/[-_]([a-z])/g, (_, letter) => letter.toUpperCase())

function parseValue(text: string | undefined): Value {
  if (text === undefined) return undefined
  const number = parseInt(text, 10)
  if (!Number.isNaN(number)) return number
  return text === 'true' || text === 'false' ? text === 'true' : text
}
