import type { CSSProperties } from 'vue'

/** Between what was touched and its popover, and around that, in pixels. */
const gap = 8

/** Puts a popover on the side of an element that has more room, from its nearer edge inwards. */
export function placeBeside(element: Element): CSSProperties {
  const { top, bottom, left, right } = element.getBoundingClientRect()
  const { innerHeight: height, innerWidth: width } = window
  const isHigh = top < height - bottom
  const isLeft = left < width - right
  return {
    ...(isHigh ? { top: `${bottom + gap}px` } : { bottom: `${height - top + gap}px` }),
    ...(isLeft
      ? { left: `${Math.max(left, gap)}px` }
      : { right: `${Math.max(width - right, gap)}px` }),
    maxHeight: `${(isHigh ? height - bottom : top) - 2 * gap}px`,
    maxWidth: `${(isLeft ? width - left : right) - gap}px`,
  }
}
