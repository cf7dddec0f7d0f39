import { readonly, ref, type Ref, watch } from 'vue'
import { service } from '../kernel/service'

/** One observer for all rows. The browser counts as hidden what any scroll area around them cuts off. */
const Sight = service('Sight', () => {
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
 * Whether an element has been in view; once true, it stays so. For a card whose heavy parts wait:
 *
 *     const inView = useSeenOnce(useTemplateRef('card'))
 */
export function useSeenOnce(element: Readonly<Ref<Element | null>>) {
  const isSeen = ref(false)
  watch(
    () => !isSeen.value && element.value,
    (unseen, _, onCleanup) => {
      if (!unseen) return
      Sight().wait(unseen, () => (isSeen.value = true))
      onCleanup(() => Sight().forget(unseen))
    },
    { immediate: true, flush: 'post' },
  )
  return readonly(isSeen)
}
