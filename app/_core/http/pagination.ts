/** The part of a list that a response contains. The first page is 0. */
export interface Pagination {
  limit?: number
  page?: number
  elements?: number
  totalPages?: number
  totalElements?: number
  isFirst?: boolean
  isLast?: boolean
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

/** Parses the header without additions. It consists of name=value pairs, separated by ";". */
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
