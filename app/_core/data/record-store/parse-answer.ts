import { parsePagination } from '../../http/pagination'
import type { Answer } from '../../http/request'
import { type Fields, isRecord, pickFields } from '../../kernel/fields'

interface Parsed {
  records: Fields[]
  isList: boolean
}

/**
 * The older hub service answers a list as it is, or in an envelope with its total, or a single
 * record. What tells of the whole list comes with its first record.
 */
export function parseAnswer({ data, headers }: Answer, idAttribute: string): Parsed {
  if (Array.isArray(data)) {
    const header = headers['x-orvn-pagination']
    return readList(data, header && parsePagination(header), idAttribute)
  }
  if (isRecord(data) && (data.total || data.numberOfPages)) {
    const list = Object.values(data).find((value) => Array.isArray(value)) ?? []
    const others = pickFields(data, (_, value) => !Array.isArray(value))
    return readList(list, others, idAttribute)
  }
  return { isList: false, records: [toRecord(data, idAttribute)] }
}

function readList(list: unknown[], about: object, idAttribute: string) {
  if (isRecord(list[0])) Object.assign(list[0], about)
  return { isList: true, records: list.map((item) => toRecord(item, idAttribute)) }
}

let lastId = 0

/** Every record has an id. Services count up from 1 and we count down, so that two never meet. */
function toRecord(item: unknown, idAttribute: string): Fields {
  const record = isRecord(item) ? item : { value: item }
  record[idAttribute] ||= String(--lastId)
  return record
}
