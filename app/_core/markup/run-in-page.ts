import { evaluate } from '../expression/evaluate'
import { parse } from '../expression/parse'
import { filters } from './filters'

/**
 * The names to which each page has assigned values itself. The key is the object with all values that the
 * page can use.
 */
const assignedNames = new WeakMap<object, Set<string>>()

/** Returns whether a page can assign a value to this name. Names that the app provides are read-only. */
export const isAssignable = (name: string, names: object) =>
  /^(?!(true|false|null|undefined)$)[a-z]\w*$/i.test(name) &&
  (!(name in names) || !!assignedNames.get(names)?.has(name))

/** Runs an expression of a page. The rest of the page can use the names to which it assigns a value. */
export function runInPage(text: string, names: object, locals: object) {
  const assigned = new Map(Object.entries(locals))
  try {
    evaluate(parse(text, filters), names, assigned)
  } catch {
    // An expression with a syntax error has no effect.
  }

  const own = assignedNames.get(names) ?? new Set()
  assignedNames.set(names, own)
  for (const [name, value] of assigned) {
    if (name in locals || !isAssignable(name, names)) continue
    own.add(name)
    Reflect.set(names, name, value)
  }
}
