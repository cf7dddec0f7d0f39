import { listen } from '@/_core/kernel/events'

declare module '@/_core/kernel/events' {
  interface AppEvents {
    'event:hasScroll:scrollTo': { x: number; y: number }
    'event:hasScroll:scrollToElement': { element: Element; offsetX?: number; offsetY?: number }
  }
}

export const HAS_SCROLL_CONSTANT = {
  events: {
    scrollTo: 'event:hasScroll:scrollTo',
    scrollToElement: 'event:hasScroll:scrollToElement',
  },
} as const

/**
 * The duration of a scroll, in milliseconds. The browser's own smooth scrolling is not used, because its
 * duration cannot be set.
 */
const duration = 333

export type Scroller = ReturnType<typeof useScroller>

/**
 * Returns functions that scroll an area. Other code can also scroll the area by announcing one of the events
 * in `HAS_SCROLL_CONSTANT`. While `area` returns null, nothing happens.
 */
export function useScroller(area: () => Element | null) {
  function scrollTo(x: number, y: number) {
    const element = area()
    if (element) animateScroll(element, x, y)
  }

  function scrollToElement(element: Element, offsetX = 0, offsetY = 0) {
    const container = area()
    if (!container?.contains(element)) return
    const from = container.getBoundingClientRect()
    const to = element.getBoundingClientRect()
    const x = container.scrollLeft + to.left - from.left + offsetX
    const y = container.scrollTop + to.top - from.top + offsetY
    animateScroll(container, x, y)
  }

  const { events } = HAS_SCROLL_CONSTANT
  listen(events.scrollTo, ({ x, y }) => scrollTo(x, y))
  listen(events.scrollToElement, ({ element, offsetX, offsetY }) =>
    scrollToElement(element, offsetX, offsetY),
  )
  return { scrollTo, scrollToElement }
}

/** Scrolls the area smoothly to a position, and slows down towards the end. */
function animateScroll(area: Element, x: number, y: number) {
  const { scrollLeft, scrollTop } = area
  const start = performance.now()

  function step(now: number) {
    const progress = Math.min(Math.max(now - start, 0) / duration, 1)
    const easedProgress = progress * (2 - progress)
    area.scrollLeft = scrollLeft + (x - scrollLeft) * easedProgress
    area.scrollTop = scrollTop + (y - scrollTop) * easedProgress
    if (progress < 1) requestAnimationFrame(step)
  }
  requestAnimationFrame(step)
}
