import { aList, type Expectation, type Identity, within } from '../../http/expectations'
import { formatPagination } from '../../http/pagination'
import type { HttpResponse } from '../../http/request'
import { type Fields, isRecord } from '../../kernel/fields'

interface Page {
  items: unknown[]
  /** Whether the body is a plain list, not an envelope that contains its own total. */
  isBare: boolean
}

export function aPage<T>(identity: Identity<T>, field?: string): Expectation<Page> {
  const list = field ? within(field, aList(identity)) : aList(identity)
  return (body, onInvalidItems) => {
    const items = list(body, onInvalidItems)
    return items && { items, isBare: Array.isArray(body) }
  }
}

/** Adds the pagination from the header to the first record, where callers read it. */
export function withPaging({ items, isBare }: Page, headers: HttpResponse['headers']) {
  const header = headers.get('x-orvn-pagination')
  if (isBare && header && isRecord(items[0])) Object.assign(items[0], formatPagination(header))
  return items
}

let lastId = 0

/**
 * Makes sure that a record has an id. Generated ids are negative, so that they never equal an id of the
 * service.
 */
export function toRecord(item: unknown, idAttribute: string): Fields {
  const record = isRecord(item) ? item : { value: item }
  record[idAttribute] ||= String(--lastId)
  return record
}
