import { toValue, type MaybeRefOrGetter } from 'vue'

/** What a field asks of its entry. An empty entry is judged by `required` alone. */
export interface Rules<T = string> {
  /** A getter when it depends on other fields. */
  required?: MaybeRefOrGetter<boolean>
  /** For a box that has to be ticked. To `required`, a "no" is an answer like any other. */
  mustBeTicked?: boolean
  /** Blanks at both ends belong to it, as in a password. Elsewhere phones add them while one types. */
  isVerbatim?: boolean
  minlength?: number
  maxlength?: number
  /** A regular expression, or what else tells good texts from bad ones. */
  pattern?: Pick<RegExp, 'test'>
  /** Asks a service whether it accepts the entry, once the other rules have passed. */
  check?(entry: T): Promise<boolean>
  /** Milliseconds without a keystroke before `check` asks. */
  debounce?: number
}

export type BrokenRule = 'required' | 'minlength' | 'maxlength' | 'pattern'

/** Nothing was typed or chosen. `false` and 0 are answers. */
export const isEmpty = (entry: unknown) =>
  Array.isArray(entry) ? entry.length === 0 : entry === undefined || entry === null || entry === ''

export function findBrokenRule<T>(entry: T, rules: Rules<T>): BrokenRule | undefined {
  if (rules.mustBeTicked && entry !== true) return 'required'
  if (isEmpty(entry)) return toValue(rules.required) ? 'required' : undefined
  if (typeof entry !== 'string') return undefined
  if (rules.minlength && entry.length < rules.minlength) return 'minlength'
  if (rules.maxlength && entry.length > rules.maxlength) return 'maxlength'
  if (rules.pattern && !rules.pattern.test(entry)) return 'pattern'
  return undefined
}
