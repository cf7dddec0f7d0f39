import type { Ref } from 'vue'
import { listen } from '@/_core/kernel/events'

declare module '@/_core/kernel/events' {
  interface AppEvents {
    'event:hasScroll:scrollTo': { x: number; y: number }
    'event:hasScroll:scrollToElement': { element: Element; offsetX?: number; offsetY?: number }
  }
}

/** Milliseconds. The smooth scrolling of browsers takes its own time. */
const duration = 333

/** Lets others move what a scroll area shows, by announcing it. */
export function useScrollEvents(area: Readonly<Ref<Element | null>>) {
  listen('event:hasScroll:scrollTo', ({ x, y }) => area.value && move(area.value, x, y))

  listen('event:hasScroll:scrollToElement', ({ element, offsetX = 0, offsetY = 0 }) => {
    if (!area.value?.contains(element)) return
    const { scrollLeft, scrollTop } = area.value
    const from = area.value.getBoundingClientRect()
    const to = element.getBoundingClientRect()
    const x = scrollLeft + to.left - from.left + offsetX
    const y = scrollTop + to.top - from.top + offsetY
    move(area.value, x, y)
  })
}

/** Slower towards the end. */
function move(area: Element, x: number, y: number) {
  const { scrollLeft, scrollTop } = area
  const start = performance.now()

  function step(now: number) {
    const progress = Math.min(Math.max(now - start, 0) / duration, 1)
    const way = progress * (2 - progress)
    area.scrollLeft = scrollLeft + (x - scrollLeft) * way
    area.scrollTop = scrollTop + (y - scrollTop) * way
    if (progress < 1) requestAnimationFrame(step)
  }
  requestAnimationFrame(step)
}
