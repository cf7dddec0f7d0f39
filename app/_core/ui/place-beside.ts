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
  const opensBelow = top < height - bottom
  const alignsLeft = left < width - right
  const inset = Math.max(alignsLeft ? left : width - right, gap)
  return {
    [opensBelow ? 'top' : 'bottom']: `${(opensBelow ? bottom : height - top) + gap}px`,
    [alignsLeft ? 'left' : 'right']: `${inset}px`,
    maxHeight: `${(opensBelow ? height - bottom : top) - 2 * gap}px`,
    maxWidth: `${width - inset - gap}px`,
  }
}
