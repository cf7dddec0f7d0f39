import type { Directive } from 'vue'

interface Growth {
  /** The text that the height was made for. */
  text?: string
  stop(): void
}

const growths = new WeakMap<HTMLTextAreaElement, Growth>()

/**
 * A text area that grows with its text, from its `rows` to its `max-height`; beyond that it scrolls:
 *
 *     <textarea v-model="text" v-textarea-auto-height class="text-field" rows="3" />
 *
 * By measuring, since many web views lack `field-sizing`.
 */
export const vTextareaAutoHeight: Directive<HTMLTextAreaElement> = {
  mounted(area) {
    growths.set(area, { stop: followWidth(area) })
    // The model hears nothing while a keyboard composes a word.
    area.addEventListener('input', () => followText(area))
    // After `v-model`, wherever that stands among the attributes.
    queueMicrotask(() => followText(area))
  },
  updated: followText,
  beforeUnmount: (area) => growths.get(area)?.stop(),
}

function followText(area: HTMLTextAreaElement) {
  const growth = growths.get(area)
  if (!growth || growth.text === area.value) return
  growth.text = area.value
  fit(area)
}

/** Lines break elsewhere when the phone is turned, and a hidden area has none until it is shown. */
function followWidth(area: HTMLTextAreaElement) {
  let width: number | undefined
  const observer = new ResizeObserver(() => {
    if (area.offsetWidth === width) return
    width = area.offsetWidth
    // Browsers call it an error when an observer changes the size that it observes.
    requestAnimationFrame(() => fit(area))
  })
  observer.observe(area)
  return () => observer.disconnect()
}

function fit(area: HTMLTextAreaElement) {
  const { style, offsetHeight, scrollTop } = area
  if (!area.value || offsetHeight === 0) return void (style.height = '')

  // It shrinks to be measured. The margin holds its room, or a page that is scrolled to its end jumps.
  const { marginBottom, overflowY } = style
  const room = offsetHeight + parseFloat(getComputedStyle(area).marginBottom)
  Object.assign(style, { height: '', marginBottom: `${room}px`, overflowY: 'hidden' })
  const borders = area.offsetHeight - area.clientHeight
  Object.assign(style, { height: `${area.scrollHeight + borders}px`, marginBottom, overflowY })
  area.scrollTop = scrollTop
}
