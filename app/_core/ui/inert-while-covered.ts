import { onMounted, type ShallowRef, watch } from 'vue'

/**
 * Makes an area of the screen inert while something covers it. Afterwards, returns the focus to the
 * element in the area that had it before.
 */
export function useInertWhileCovered(
  area: Readonly<ShallowRef<HTMLElement | null>>,
  isCovered: () => boolean,
) {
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
  // In components of the UI kit, the focused element is inside the shadow root.
  while (focus?.shadowRoot?.activeElement) focus = focus.shadowRoot.activeElement
  return focus as HTMLElement
}
