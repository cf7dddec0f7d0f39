import type { CSSProperties } from 'vue'

/** Between what was touched and its popover, and around that, in pixels. */
const gap = 8

/** Puts a popover on the side of an element that has more room, from its nearer edge inwards. */
export function placeBeside(element: Element): CSSProperties {
  const { top, bottom, left, right } = element.getBoundingClientRect()
  const { innerHeight: height, innerWidth: width } = window
  const isHigh = top < height - bottom
  const isLeft = left < width - right
  const inset = Math.max(isLeft ? left : width - right, gap)
  return {
    [isHigh ? 'top' : 'bottom']: `${(isHigh ? bottom : height - top) + gap}px`,
    [isLeft ? 'left' : 'right']: `${inset}px`,
    maxHeight: `${(isHigh ? height - bottom : top) - 2 * gap}px`,
    maxWidth: `${width - inset - gap}px`,
  }
}
