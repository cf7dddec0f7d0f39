/** In milliseconds and pixels: so near to each other, two taps were meant for the same thing. */
const pause = 500
const distance = 24

/**
 * Many people tap twice. When the first tap has opened something, the second one must not press what
 * has come under the finger with it.
 */
export function runDoubleTaps() {
  let first: MouseEvent | undefined

  function hear(tap: MouseEvent) {
    // Neither code that clicks nor a mouse, which waits for what it points at.
    if (!tap.isTrusted || (tap as PointerEvent).pointerType === 'mouse') return
    if (first && isNear(first, tap) && !isInPlace(first.target as Element)) {
      tap.preventDefault()
      tap.stopImmediatePropagation()
    } else {
      first = tap
    }
  }
  document.addEventListener('click', hear, { capture: true })
}

const isNear = (one: MouseEvent, other: MouseEvent) =>
  other.timeStamp - one.timeStamp < pause &&
  Math.hypot(other.clientX - one.clientX, other.clientY - one.clientY) < distance

/** Whether an element can still be tapped, and was not left, taken away or covered. */
function isInPlace(element: Element) {
  const { x, y, width, height } = element.getBoundingClientRect()
  const found = document.elementFromPoint(x + width / 2, y + height / 2)
  return element.contains(found) || Boolean(found?.contains(element))
}
