import { computed, reactive, toRef } from 'vue'
import { APP } from '../config/app'
import { withoutCredentials } from '../kernel/credentials'
import { scope } from '../kernel/scope'
import '../navigation/navigation-record'

/** What any markup of the hub may tell. The session's own fields are not among them. */
const shared = [
  ...['isCourseApp', 'hub', 'country', 'regions', 'language', 'languages', 'availableLanguages'],
  ...['course', 'courses', 'scholarCourses', 'evaluatorCourses'],
  ...['user', 'isLogged', 'isApproved', 'isAdministrator', 'isEvaluator', 'role', 'permissions'],
]

/** Where the user is. An address may have brought a code, or the token itself, as a sign-in does. */
const state = computed(() => {
  const { toState, fromState, fromParams: _, ...others } = scope.state
  const screens = { toState: { name: toState.name }, fromState: { name: fromState.name } }
  return withoutCredentials({ ...others, ...screens })
})

/** The names that expressions in markup may use, over the view model of the screen that shows it. */
export function markupNames(vm: object = {}): object {
  const live = (holder: object, names: string[]) =>
    Object.fromEntries(names.map((name) => [name, toRef(holder, name as never)]))
  return reactive({ ...live(scope, shared), state, ...live(vm, Object.keys(vm)), vm, app: APP })
}
