import type { Directive } from 'vue'

interface Growth {
  /** The text for which the height was last measured. */
  text?: string
  stop(): void
}

const growths = new WeakMap<HTMLTextAreaElement, Growth>()

/**
 * Makes a text area grow with its text, from its `rows` to its `max-height`. Beyond that it scrolls:
 *
 *     <textarea v-model="text" v-textarea-auto-height class="text-field" rows="3" />
 *
 * The height is measured, because many web views do not support the CSS property `field-sizing`.
 */
export const vTextareaAutoHeight: Directive<HTMLTextAreaElement> = {
  mounted(area) {
    growths.set(area, { stop: followWidth(area) })
    // Update the height at each `input` event, because `v-model` does not update while a phone's keyboard
    // composes a word.
    area.addEventListener('input', () => followText(area))
    // Measure the height only after `v-model` has set the text of the text area.
    queueMicrotask(() => followText(area))
  },
  updated: followText,
  beforeUnmount: (area) => growths.get(area)?.stop(),
}

function followText(area: HTMLTextAreaElement) {
  const growth = growths.get(area)
  if (!growth || growth.text === area.value) return
  growth.text = area.value
  fitHeight(area)
}

/** Updates the height when the width changes: after a rotation, or when a hidden text area is shown. */
function followWidth(area: HTMLTextAreaElement) {
  let width: number | undefined
  const observer = new ResizeObserver(() => {
    if (area.offsetWidth === width) return
    width = area.offsetWidth
    // Wait for the next frame: browsers report an error if an observer resizes the element it observes.
    requestAnimationFrame(() => fitHeight(area))
  })
  observer.observe(area)
  return () => observer.disconnect()
}

function fitHeight(area: HTMLTextAreaElement) {
  const { style, offsetHeight, scrollTop } = area
  if (!area.value || offsetHeight === 0) return void (style.height = '')

  // The text area shrinks while it is measured. A margin keeps its space free meanwhile, or else a page
  // that is scrolled to its end would jump.
  const { marginBottom, overflowY } = style
  const space = offsetHeight + parseFloat(getComputedStyle(area).marginBottom)
  Object.assign(style, { height: '', marginBottom: `${space}px`, overflowY: 'hidden' })
  const borders = area.offsetHeight - area.clientHeight
  Object.assign(style, { height: `${area.scrollHeight + borders}px`, marginBottom, overflowY })
  area.scrollTop = scrollTop
}
