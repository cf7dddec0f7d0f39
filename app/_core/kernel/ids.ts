import type { Maybe } from './optional'

/**
 * Services send ids as numbers or as strings, even for the same record. An id from a URL is always a string.
 */
export type Id = number | string

export const isSameId = (one: Maybe<Id>, other: Maybe<Id>) =>
  (one ?? '') !== '' && String(one) === String(other)
