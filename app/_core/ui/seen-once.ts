import { readonly, ref, type Ref, watch } from 'vue'
import { service } from '../kernel/service'

/** Shares one observer between all rows. Rows that are clipped by a scroll area count as hidden, too. */
const VisibilityObserver = service('VisibilityObserver', () => {
  const waiting = new Map<Element, () => void>()
  const observer = new IntersectionObserver((entries) => {
    for (const { target, isIntersecting } of entries) if (isIntersecting) waiting.get(target)?.()
  })
  return {
    wait(element: Element, onSeen: () => void) {
      waiting.set(element, onSeen)
      observer.observe(element)
    },
    forget(element: Element) {
      waiting.delete(element)
      observer.unobserve(element)
    },
  }
})

/**
 * Returns a ref that becomes true when an element first comes into view, and then stays true. Use it
 * to delay the heavy parts of a card:
 *
 *     const inView = useSeenOnce(useTemplateRef('card'))
 */
export function useSeenOnce(element: Readonly<Ref<Element | null>>) {
  const isSeen = ref(false)
  watch(
    () => !isSeen.value && element.value,
    (unseen, _, onCleanup) => {
      if (!unseen) return
      VisibilityObserver().wait(unseen, () => (isSeen.value = true))
      onCleanup(() => VisibilityObserver().forget(unseen))
    },
    { immediate: true, flush: 'post' },
  )
  return readonly(isSeen)
}
