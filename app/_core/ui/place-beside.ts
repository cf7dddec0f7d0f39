import type { CSSProperties } from 'vue'

/** The distance (px) of a popover from the tapped element and from the edges of the screen. */
const gap = 8

/**
 * Returns the position of a popover above or below an element, wherever there is more room. The
 * popover starts at the element's left or right edge, whichever is nearer to the edge of the screen.
 */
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
