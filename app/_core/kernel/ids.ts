import type { Maybe } from './optional'

/** Some services give numbers and some texts, also for the same record; an address always has a text. */
export type Id = number | string

export const isSameId = (one: Maybe<Id>, other: Maybe<Id>) =>
  (one ?? '') !== '' && String(one) === String(other)
