import { ref, type Ref, watch } from 'vue'
import { currentSession } from '../session/session-lifetime'
import { Drafts } from './drafts'

/**
 * A value that the user edits and that is still there when the screen opens again:
 *
 *     const { draft, drop } = useDraft(`argument-${topic.id}`, '')
 *
 * `drop` is for when it was sent. A draft stands as it was typed: check it against what it is for.
 */
export function useDraft<T>(name: string, empty: T): { draft: Ref<T>; drop(): void } {
  const draft = ref((Drafts().read(name) as T | undefined) ?? structuredClone(empty)) as Ref<T>
  const session = currentSession()
  watch(draft, (value) => session.isOver || Drafts().keep(name, value), {
    deep: true,
    flush: 'sync',
  })

  function drop() {
    draft.value = structuredClone(empty)
    Drafts().drop(name)
  }
  return { draft, drop }
}
