import { reactive, toRefs } from 'vue'
import { shareRoom } from './page-room'

const known = new WeakMap<object, object>()

/** The names of a page within a widget that adds its own to them: `<slot :names />`. */
export function innerNames(outer: object, added?: object) {
  if (!added) return outer
  if (!known.has(added)) {
    const inner = reactive({ ...toRefs(outer), ...added })
    shareRoom(outer, inner)
    known.set(added, inner)
  }
  return known.get(added)!
}
