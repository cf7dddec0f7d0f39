import type { Directive } from 'vue'

const endings = new WeakMap<HTMLElement, AbortController>()

/**
 * Tells a menu that the user tapped elsewhere: `<div v-document-close="close">`. The element itself,
 * around what it holds, counts as elsewhere.
 */
export const vDocumentClose: Directive<HTMLElement, (event: MouseEvent) => void> = {
  mounted(element, { value: close }) {
    const ending = new AbortController()
    endings.set(element, ending)

    function hear(event: MouseEvent) {
      const isInside = event.target !== element && element.contains(event.target as Node)
      // After those whom the tap was meant for.
      if (!isInside) setTimeout(close, 0, event)
    }
    // On its way down: what was tapped may be gone when the tap comes up again.
    document.addEventListener('click', hear, { capture: true, signal: ending.signal })
  },
  unmounted: (element) => endings.get(element)?.abort(),
}
