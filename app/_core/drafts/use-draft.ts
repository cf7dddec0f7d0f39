import { ref, type Ref, watch } from 'vue'
import { scope } from '../kernel/scope'
import { currentSession } from '../session/session-lifetime'
import { Drafts } from './drafts'

/**
 * Returns a value that the user edits, and restores it when the screen opens again:
 *
 *     const { draft, drop } = useDraft(`argument-${topic.id}`, '')
 *
 * After a new sign-in, an earlier draft appears only when the user's profile has loaded. Call `drop` once
 * the text has been sent. A restored draft may be out of date: check that it still fits its subject.
 */
export function useDraft<T>(name: string, empty: T): { draft: Ref<T>; drop(): void } {
  const find = () => Drafts().read(name) as T | undefined
  const draft = ref(find() ?? structuredClone(empty)) as Ref<T>
  const session = currentSession()
  watch(draft, (value) => session.isOver || Drafts().keep(name, value), {
    deep: true,
    flush: 'sync',
  })
  watch(
    () => scope.user?.id,
    () => session.isOver || (draft.value = find() ?? draft.value),
    { flush: 'sync' },
  )

  function drop() {
    draft.value = structuredClone(empty)
    Drafts().drop(name)
  }
  return { draft, drop }
}
