import { toValue, type MaybeRefOrGetter } from 'vue'

/** The validation rules of a field. An empty entry only has to pass `required` and `mustBeTicked`. */
export interface Rules<T = string> {
  /** Whether the user must fill in the field. Pass a function if this depends on other fields. */
  required?: MaybeRefOrGetter<boolean>
  /** For a checkbox that must be ticked. `required` accepts an unticked one, because false is a value. */
  mustBeTicked?: boolean
  /**
   * Keeps whitespace at both ends of the entry, as for a password. In other fields it is removed, because
   * phone keyboards add it.
   */
  isVerbatim?: boolean
  minlength?: number
  maxlength?: number
  /**
   * The format of a valid entry: a regular expression, or any object with a `test` method, such as
   * `dateFormat`.
   */
  pattern?: Pick<RegExp, 'test'>
  /** Asks a service whether it accepts the entry, once the other rules have passed. */
  check?(entry: T): Promise<boolean>
  /** How long the user must stop typing before `check` is called, in milliseconds. */
  debounce?: number
}

export type BrokenRule = 'required' | 'minlength' | 'maxlength' | 'pattern'

/** Whether nothing was typed or chosen. `false` and 0 count as values. */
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
