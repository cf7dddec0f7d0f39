import type { Maybe } from './optional'

/**
 * The id of a record. Services may send the same id once as a number and once as a string, so compare ids
 * with `isSameId`.
 */
export type Id = number | string

export const isSameId = (one: Maybe<Id>, other: Maybe<Id>) =>
  (one ?? '') !== '' && String(one) === String(other)
