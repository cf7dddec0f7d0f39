import { onMounted, type ShallowRef, watch } from 'vue'

/**
 * An area cannot be reached while something lies over it. When it is free it has the focus, where
 * the user left it.
 */
export function useReach(area: Readonly<ShallowRef<HTMLElement | null>>, isCovered: () => boolean) {
  let lastFocus: HTMLElement | undefined

  function update(isCovered: boolean) {
    const element = area.value
    if (!element) return
    if (isCovered) lastFocus = findFocus(element)
    element.inert = isCovered
    if (!isCovered) (lastFocus ?? element).focus({ preventScroll: true })
  }
  onMounted(() => watch(isCovered, update, { immediate: true, flush: 'post' }))
}

function findFocus(area: HTMLElement) {
  let focus = document.activeElement
  if (!area.contains(focus)) return
  // Components of the screen kit keep it inside.
  while (focus?.shadowRoot?.activeElement) focus = focus.shadowRoot.activeElement
  return focus as HTMLElement
}
