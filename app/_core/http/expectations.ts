import { type Fields, isRecord, pickFields } from '../kernel/fields'

/**
 * What a request wants to be answered: takes that out of the body, or gives nothing when it is not
 * there. `onLoss` hears that items of a list were left out.
 */
export type Expectation<T> = (body: unknown, onLoss: () => void) => T | undefined

/** How a record is told from nonsense: by a field that it must have, by several, or by a test. */
export type Identity<T = Fields> = FieldOf<T> | FieldOf<T>[] | ((item: unknown) => boolean)
type FieldOf<T> = keyof T & string

/** For records of which no one field is certain. */
export const hasFields = (item: unknown) => isRecord(item) && Object.keys(item).length > 0

/** For fields that are of no use unless they hold a text. */
export const hasText =
  (...names: string[]) =>
  (item: unknown) =>
    isRecord(item) && names.every((name) => typeof item[name] === 'string' && item[name] !== '')

function testOf<T>(identity: Identity<T>) {
  const names = [identity].flat() as string[]
  const hasAll = (item: unknown) =>
    isRecord(item) && names.every((name) => (item[name] ?? '') !== '')
  const test = typeof identity === 'function' ? identity : hasAll
  // Beyond its identity, the service is taken at its word.
  return test as (item: unknown) => item is T
}

/** One record, by itself or as the first of a list. */
export const aRecord =
  <T>(identity: Identity<T>): Expectation<T> =>
  (body) => {
    const record: unknown = Array.isArray(body) ? body[0] : body
    return isRecord(record) && testOf(identity)(record) ? record : undefined
  }

/**
 * A list: as it is, in an envelope with its total, or a record that stands for a list of one. An item
 * that is nonsense drops out alone, but a list of nothing else is not an empty one.
 */
export const aList =
  <T>(identity: Identity<T>): Expectation<T[]> =>
  (body, onLoss) => {
    if (!isList(body) && !hasFields(body)) return undefined
    const items = itemsOf(body)
    const list = items.filter(testOf(identity))
    if (list.length === 0 && items.length > 0) return undefined
    if (list.length < items.length) onLoss()
    // What tells of the whole list comes with its first record.
    if (isEnvelope(body) && isRecord(list[0])) Object.assign(list[0], withoutLists(body))
    return list
  }

/**
 * For a write. Once it is answered it is done, and few services say what has become of the record: gives
 * those that they tell, often none.
 */
export const whatIsTold =
  <T>(identity: Identity<T>): Expectation<T[]> =>
  (body, onLoss) =>
    aList(identity)(body, onLoss) ?? []

/** What one field of the answer holds. */
export const within =
  <T>(field: string, expected: Expectation<T>): Expectation<T> =>
  (body, onLoss) =>
    isRecord(body) ? expected(body[field], onLoss) : undefined

const isList = (value: unknown): value is unknown[] => Array.isArray(value)

const isEnvelope = (body: unknown): body is Fields =>
  isRecord(body) && (body.total ?? body.numberOfPages ?? null) !== null

const withoutLists = (envelope: Fields) => pickFields(envelope, (_, value) => !isList(value))

function itemsOf(body: unknown): unknown[] {
  if (isEnvelope(body)) return Object.values(body).find(isList) ?? []
  return isList(body) ? body : [body]
}
