import type { Directive } from 'vue'

const controllers = new WeakMap<HTMLElement, AbortController>()

/**
 * Calls a function when the user taps outside, for example to close a menu:
 * `<div v-document-close="close">`. A tap on the element itself, beside its children, counts as outside.
 */
export const vDocumentClose: Directive<HTMLElement, (event: MouseEvent) => void> = {
  mounted(element, { value: close }) {
    const controller = new AbortController()
    controllers.set(element, controller)

    function handleClick(event: MouseEvent) {
      const isInside = event.target !== element && element.contains(event.target as Node)
      // Call the function only after the click handlers of the tapped element have run.
      if (!isInside) setTimeout(close, 0, event)
    }
    // Use the capture phase: a click handler may have removed the tapped element before the event bubbles.
    document.addEventListener('click', handleClick, { capture: true, signal: controller.signal })
  },
  unmounted: (element) => controllers.get(element)?.abort(),
}
