import { onTestFinished, vi } from 'vitest'
import { resetServices } from '../kernel/service'

/**
 * Replaces `IntersectionObserver` until the test ends, because test pages have no layout. `isInView`
 * decides which elements are in view.
 */
export function mockIntersectionObserver(isInView: (element: Element) => boolean) {
  const observers: Observer[] = []

  class Observer {
    elements = new Set<Element>()
    constructor(private callback: (entries: Partial<IntersectionObserverEntry>[]) => void) {
      observers.push(this)
    }
    observe(element: Element) {
      this.elements.add(element)
      queueMicrotask(() => this.look(element))
    }
    unobserve = (element: Element) => this.elements.delete(element)
    disconnect = () => this.elements.clear()
    look(target: Element) {
      if (this.elements.has(target)) this.callback([{ target, isIntersecting: isInView(target) }])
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
