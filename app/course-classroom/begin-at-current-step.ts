import { onBeforeUnmount, onMounted, type ShallowRef } from 'vue'

/** Each time a long list of steps comes into sight, it shows where the learner is. */
export function beginAtCurrentStep(list: Readonly<ShallowRef<HTMLElement | null>>) {
  let wasShown = false
  // A list that is out of sight, in a closed menu or behind another tab, has no height.
  const observer = new ResizeObserver(([entry]) => {
    const isShown = entry!.contentRect.height > 0
    if (isShown && !wasShown) {
      showCurrent(list.value!)
      // The steps around it are laid out only now, and may be higher than expected.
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
