import type { Maybe } from '../kernel/optional'

/** The services count with numbers; an address gives the same id as a text. */
export type Id = number | string

export const isSameId = (one: Maybe<Id>, other: Maybe<Id>) =>
  (one ?? '') !== '' && String(one) === String(other)
