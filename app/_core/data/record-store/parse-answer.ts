import { aList, type Expectation, type Identity, within } from '../../http/expectations'
import { formatPagination } from '../../http/pagination'
import type { Answer } from '../../http/request'
import { type Fields, isRecord } from '../../kernel/fields'

interface Page {
  items: unknown[]
  /**
   * Whether the response body is a plain list. Otherwise it is an object that contains the list together with
   * its total.
   */
  isBare: boolean
}

export function aPage<T>(identity: Identity<T>, field?: string): Expectation<Page> {
  const list = field ? within(field, aList(identity)) : aList(identity)
  return (body, onLoss) => {
    const items = list(body, onLoss)
    return items && { items, isBare: Array.isArray(body) }
  }
}

/**
 * Copies the pagination (such as the total) from the response header into the first record of the list,
 * because that is where callers expect it.
 */
export function withPaging({ items, isBare }: Page, headers: Answer['headers']) {
  const header = headers.get('x-orvn-pagination')
  if (isBare && header && isRecord(items[0])) Object.assign(items[0], formatPagination(header))
  return items
}

let lastId = 0

/**
 * Turns an item of a response into a record with an id. If the service has sent no id, generates a negative
 * number, which can't be the id of another record.
 */
export function toRecord(item: unknown, idAttribute: string): Fields {
  const record = isRecord(item) ? item : { value: item }
  record[idAttribute] ||= String(--lastId)
  return record
}
