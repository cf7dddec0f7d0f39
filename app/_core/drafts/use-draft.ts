import { ref, type Ref, watch } from 'vue'
import { scope } from '../kernel/scope'
import { currentSession } from '../session/session-lifetime'
import { Drafts } from './drafts'

/**
 * Returns a value for a text field. What the user has typed is stored, and restored when the screen opens
 * again:
 *
 *     const { draft, drop } = useDraft(`argument-${topic.id}`, '')
 *
 * Call `drop` when the text was sent. After a new sign-in, a draft is restored only when the user's profile
 * has loaded, because it could be somebody else's. A restored draft may be out of date: the survey to which
 * it belongs, for example, may have changed.
 */
export function useDraft<T>(name: string, empty: T): { draft: Ref<T>; drop(): void } {
  const readDraft = () => Drafts().read(name) as T | undefined
  const draft = ref(readDraft() ?? structuredClone(empty)) as Ref<T>
  const session = currentSession()
  watch(draft, (value) => session.isOver || Drafts().keep(name, value), {
    deep: true,
    flush: 'sync',
  })
  watch(
    () => scope.user?.id,
    () => session.isOver || (draft.value = readDraft() ?? draft.value),
    { flush: 'sync' },
  )

  function drop() {
    draft.value = structuredClone(empty)
    Drafts().drop(name)
  }
  return { draft, drop }
}
