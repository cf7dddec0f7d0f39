import { type Fields, isRecord, pickFields } from '../kernel/fields'

/**
 * A function that checks a response body and returns the expected data from it, or undefined if the body
 * doesn't contain that data. It calls `onLoss` if it has removed invalid items from a list.
 */
export type Expectation<T> = (body: unknown, onLoss: () => void) => T | undefined

/**
 * The condition for a valid record: the name of a field that it must have, a list of such names, or a
 * function that checks the record.
 */
export type Identity<T = Fields> = FieldOf<T> | FieldOf<T>[] | ((item: unknown) => boolean)
type FieldOf<T> = keyof T & string

/** Accepts every record that has at least one field. For records without a field that is always present. */
export const hasFields = (item: unknown) => isRecord(item) && Object.keys(item).length > 0

/** Creates a check that accepts a record only if all the named fields are non-empty strings. */
export const hasText =
  (...names: string[]) =>
  (item: unknown) =>
    isRecord(item) && names.every((name) => typeof item[name] === 'string' && item[name] !== '')

function testOf<T>(identity: Identity<T>) {
  const names = [identity].flat() as string[]
  const hasAll = (item: unknown) =>
    isRecord(item) && names.every((name) => (item[name] ?? '') !== '')
  const test = typeof identity === 'function' ? identity : hasAll
  // Give the record its full type, although only the required fields were checked. All other fields are
  // trusted.
  return test as (item: unknown) => item is T
}

/** Expects a response with a single record. If the response contains a list, uses the first record. */
export const aRecord =
  <T>(identity: Identity<T>): Expectation<T> =>
  (body) => {
    const record: unknown = Array.isArray(body) ? body[0] : body
    return isRecord(record) && testOf(identity)(record) ? record : undefined
  }

/**
 * Expects a response with a list. This can be an array, an object that contains an array and its total, or a
 * single record, which becomes a list of one. Invalid items are removed. The request fails if all items are
 * invalid.
 */
export const aList =
  <T>(identity: Identity<T>): Expectation<T[]> =>
  (body, onLoss) => {
    if (!isList(body) && !hasFields(body)) return undefined
    const items = itemsOf(body)
    const list = items.filter(testOf(identity))
    if (list.length === 0 && items.length > 0) return undefined
    if (list.length < items.length) onLoss()
    // Copy the total and the other fields of the surrounding object into the first record, because that is
    // where callers expect them.
    if (isEnvelope(body) && isRecord(list[0])) Object.assign(list[0], withoutLists(body))
    return list
  }

/**
 * Expects the response to a request that saves something. Returns the saved records, or an empty list if the
 * service doesn't send them back. Accepts any response body, because a successful response always means that
 * the data was saved.
 */
export const whatIsTold =
  <T>(identity: Identity<T>): Expectation<T[]> =>
  (body, onLoss) =>
    aList(identity)(body, onLoss) ?? []

/** Expects a response that contains the data in the named field. */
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
