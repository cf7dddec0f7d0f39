import { aList, type Expectation, type Identity, within } from '../../http/expectations'
import { formatPagination } from '../../http/pagination'
import type { Answer } from '../../http/request'
import { type Fields, isRecord } from '../../kernel/fields'

interface Page {
  items: unknown[]
  /** Not in an envelope, which tells its own total. */
  isBare: boolean
}

export function aPage<T>(identity: Identity<T>, field?: string): Expectation<Page> {
  const list = field ? within(field, aList(identity)) : aList(identity)
  return (body, onLoss) => {
    const items = list(body, onLoss)
    return items && { items, isBare: Array.isArray(body) }
  }
}

/** What tells of the whole list comes with its first record. */
export function withPaging({ items, isBare }: Page, headers: Answer['headers']) {
  const header = headers.get('x-orvn-pagination')
  if (isBare && header && isRecord(items[0])) Object.assign(items[0], formatPagination(header))
  return items
}

let lastId = 0

/** Every record has an id. Services count up from 1 and we count down, so that two never meet. */
export function toRecord(item: unknown, idAttribute: string): Fields {
  const record = isRecord(item) ? item : { value: item }
  record[idAttribute] ||= String(--lastId)
  return record
}
