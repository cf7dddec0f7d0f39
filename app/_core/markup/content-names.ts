import { reactive, toRefs } from 'vue'
import { shareCharacterLimit } from './character-limit'

const known = new WeakMap<object, object>()

/**
 * Returns the names that expressions in the content of a widget can use: those of the page, and those
 * that the widget adds with `<slot :names />`.
 */
export function contentNames(outer: object, added?: object) {
  if (!added) return outer
  if (!known.has(added)) {
    const inner = reactive({ ...toRefs(outer), ...added })
    shareCharacterLimit(outer, inner)
    known.set(added, inner)
  }
  return known.get(added)!
}
