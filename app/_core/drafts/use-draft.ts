import { ref, type Ref, watch } from 'vue'
import { scope } from '../kernel/scope'
import { currentSession } from '../session/session-lifetime'
import { Drafts } from './drafts'

/**
 * A value that the user edits and that is still there when the screen opens again:
 *
 *     const { draft, drop } = useDraft(`argument-${topic.id}`, '')
 *
 * It may come late: what was typed before the last sign-in waits until it is known who has signed in.
 * `drop` is for when it was sent. A draft stands as it was typed: check it against what it is for.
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
