import { reactive, toRef } from 'vue'
import { APP } from '../config/app'
import { scope } from '../kernel/scope'

/** What any markup of the hub may tell. The session's own fields are not among them. */
const shared = ['hub', 'course', 'courses', 'user', 'isLogged', 'language']

/** The names that expressions in markup may use, over the view model of the screen that shows it. */
export function markupNames(vm: object = {}): object {
  const live = (holder: object, names: string[]) =>
    Object.fromEntries(names.map((name) => [name, toRef(holder, name as never)]))
  return reactive({ ...live(scope, shared), ...live(vm, Object.keys(vm)), vm, app: APP })
}
