import { type Fields, isRecord, pickFields } from '../kernel/fields'

/**
 * Takes the expected data out of a response body, or returns undefined if the body doesn't contain it. Calls
 * `onInvalidItems` if invalid items of a list were left out.
 */
export type Expectation<T> = (body: unknown, onInvalidItems: () => void) => T | undefined

/** How to recognise a valid record: by a required field, by several required fields, or by a test. */
export type Identity<T = Fields> = FieldOf<T> | FieldOf<T>[] | ((item: unknown) => boolean)
type FieldOf<T> = keyof T & string

/** Accepts every record that has at least one field. For records without a field that is always present. */
export const hasFields = (item: unknown) => isRecord(item) && Object.keys(item).length > 0

/** Creates a check that accepts a record only if all the named fields are non-empty strings. */
export const hasText =
  (...names: string[]) =>
  (item: unknown) =>
    isRecord(item) && names.every((name) => typeof item[name] === 'string' && item[name] !== '')

function createTest<T>(identity: Identity<T>) {
  const names = [identity].flat() as string[]
  const hasAll = (item: unknown) =>
    isRecord(item) && names.every((name) => (item[name] ?? '') !== '')
  const test = typeof identity === 'function' ? identity : hasAll
  // Give the record its full type, although only the required fields were checked. All other fields are
  // trusted.
  return test as (item: unknown) => item is T
}

/** Expects a response with one record. If the response is a list, its first item is used. */
export const aRecord =
  <T>(identity: Identity<T>): Expectation<T> =>
  (body) => {
    const record: unknown = Array.isArray(body) ? body[0] : body
    return isRecord(record) && createTest(identity)(record) ? record : undefined
  }

/**
 * Expects a response with a list. This can be an array, an object that contains an array and its total, or a
 * single record, which becomes a list of one. Invalid items are removed. The request fails if all items are
 * invalid.
 */
export const aList =
  <T>(identity: Identity<T>): Expectation<T[]> =>
  (body, onInvalidItems) => {
    if (!isList(body) && !hasFields(body)) return undefined
    const items = itemsOf(body)
    const list = items.filter(createTest(identity))
    if (list.length === 0 && items.length > 0) return undefined
    if (list.length < items.length) onInvalidItems()
    // Copy the total and the other fields of the surrounding object into the first record, because that is
    // where callers expect them.
    if (isEnvelope(body) && isRecord(list[0])) Object.assign(list[0], withoutLists(body))
    return list
  }

/**
 * Expects the response to a write. Any successful response means that the write is done, and few services
 * return the saved records: the result is often an empty list.
 */
export const optionalList =
  <T>(identity: Identity<T>): Expectation<T[]> =>
  (body, onInvalidItems) =>
    aList(identity)(body, onInvalidItems) ?? []

/** Expects a response that contains the data in the field with this name, and not at its top level. */
export const within =
  <T>(field: string, expected: Expectation<T>): Expectation<T> =>
  (body, onInvalidItems) =>
    isRecord(body) ? expected(body[field], onInvalidItems) : undefined

const isList = (value: unknown): value is unknown[] => Array.isArray(value)

const isEnvelope = (body: unknown): body is Fields =>
  isRecord(body) && (body.total ?? body.numberOfPages ?? null) !== null

const withoutLists = (envelope: Fields) => pickFields(envelope, (_, value) => !isList(value))

function itemsOf(body: unknown): unknown[] {
  if (isEnvelope(body)) return Object.values(body).find(isList) ?? []
  return isList(body) ? body : [body]
}
