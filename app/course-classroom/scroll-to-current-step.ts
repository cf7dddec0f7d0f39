import { onBeforeUnmount, onMounted, type ShallowRef } from 'vue'

/** Scrolls a list of steps to the learner's current step each time the list becomes visible. */
export function scrollToCurrentStep(list: Readonly<ShallowRef<HTMLElement | null>>) {
  let wasShown = false
  // The list's height shows whether it is visible: a hidden list, for example in a closed menu, has none.
  const observer = new ResizeObserver(([entry]) => {
    const isShown = entry!.contentRect.height > 0
    if (isShown && !wasShown) {
      showCurrent(list.value!)
      // Scroll again: the browser lays out the neighbouring steps only now, and they may be higher than
      // estimated.
      requestAnimationFrame(() => list.value && showCurrent(list.value))
    }
    wasShown = isShown
  })
  onMounted(() => observer.observe(list.value!))
  onBeforeUnmount(() => observer.disconnect())
}

function showCurrent(list: HTMLElement) {
  const step = list.querySelector('[aria-current="step"]')
  const area = list.closest('.has-scroll')
  if (!step || !area) return
  const { top, height } = area.getBoundingClientRect()
  area.scrollTop += step.getBoundingClientRect().top - top - height / 3
}
