import { onTestFinished, vi } from 'vitest'
import { resetServices } from '../kernel/service'

/**
 * Replaces `IntersectionObserver` until the test ends, because test pages have no layout. `isInSight`
 * decides which elements are in view.
 */
export function mockIntersectionObserver(isInSight: (element: Element) => boolean) {
  const observers: Observer[] = []

  class Observer {
    elements = new Set<Element>()
    constructor(private tell: (entries: Partial<IntersectionObserverEntry>[]) => void) {
      observers.push(this)
    }
    observe(element: Element) {
      this.elements.add(element)
      queueMicrotask(() => this.look(element))
    }
    unobserve = (element: Element) => this.elements.delete(element)
    disconnect = () => this.elements.clear()
    look(target: Element) {
      if (this.elements.has(target)) this.tell([{ target, isIntersecting: isInSight(target) }])
    }
  }
  vi.stubGlobal('IntersectionObserver', Observer)
  onTestFinished(() => {
    vi.unstubAllGlobals()
    resetServices()
  })

  return {
    observers,
    /** Checks again which elements are in view, as a browser does after scrolling. */
    look() {
      for (const observer of observers) observer.elements.forEach((one) => observer.look(one))
    },
  }
}
