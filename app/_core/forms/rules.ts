import { toValue, type MaybeRefOrGetter } from 'vue'

/** What a field asks of its entry. An empty entry is judged by `required` alone. */
export interface Rules<T = string> {
  /** A getter when it depends on other fields. */
  required?: MaybeRefOrGetter<boolean>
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

/** A box that is not ticked is as empty as a text without characters; the number 0 is not. */
export const isEmpty = (entry: unknown) =>
  entry === undefined || entry === null || entry === '' || entry === false

export function findBrokenRule<T>(entry: T, rules: Rules<T>): BrokenRule | undefined {
  if (isEmpty(entry)) return toValue(rules.required) ? 'required' : undefined
  if (typeof entry !== 'string') return undefined
  if (rules.minlength && entry.length < rules.minlength) return 'minlength'
  if (rules.maxlength && entry.length > rules.maxlength) return 'maxlength'
  if (rules.pattern && !rules.pattern.test(entry)) return 'pattern'
  return undefined
}
