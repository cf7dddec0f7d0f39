import { evaluate } from '../expression/evaluate'
import { parse } from '../expression/parse'
import { filters } from './filters'

/** Those that a page has made up itself. A page is known by its names. */
const madeUp = new WeakMap<object, Set<string>>()

/** Whether a page may give this name a value: the names that the app has given it stay what they are. */
export const isFree = (name: string, names: object) =>
  /^(?!(true|false|null|undefined)$)[a-z]\w*$/i.test(name) &&
  (!(name in names) || !!madeUp.get(names)?.has(name))

/** Carries out an expression of a page. What it assigns, the rest of the page can show. */
export function runInPage(text: string, names: object, locals: object) {
  const assigned = new Map(Object.entries(locals))
  try {
    evaluate(parse(text, filters), names, assigned)
  } catch {
    // What cannot be read does nothing.
  }

  const own = madeUp.get(names) ?? new Set()
  madeUp.set(names, own)
  for (const [name, value] of assigned) {
    if (name in locals || !isFree(name, names)) continue
    own.add(name)
    Reflect.set(names, name, value)
  }
}
