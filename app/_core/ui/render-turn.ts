import { ref } from 'vue'
import { useLifetime } from '../kernel/lifetime'
import { afterDrawing } from '../kernel/pause'

/** The number of rows that a slow phone can render at once without a noticeable delay. */
export const rowsAtOnce = 20

/** The number of rows that were rendered since the last frame. */
let rowsInFrame = 0
let isRunning = false
const waiting = new Set<{ rows: number; begin(): void }>()

function count(rows: number) {
  rowsInFrame += rows
  // Render the next rows only after the frame is drawn. On a busy phone, a timer alone could fire before
  // that.
  if (!isRunning) void afterDrawing().then(renderWaiting)
  isRunning = true
}

function renderWaiting() {
  isRunning = false
  rowsInFrame = 0
  for (const part of waiting) {
    if (rowsInFrame >= rowsAtOnce) return
    waiting.delete(part)
    count(part.rows)
    part.begin()
  }
}

/**
 * Returns a ref that becomes true when some rows of a long list can be rendered. All lists share the
 * limit of `rowsAtOnce` rows per frame.
 */
export function useRenderTurn(rows: number, isUrgent: boolean) {
  const canRender = ref(isUrgent || rowsInFrame < rowsAtOnce)
  if (canRender.value) count(rows)
  else {
    const part = { rows, begin: () => (canRender.value = true) }
    waiting.add(part)
    useLifetime().onEnd(() => waiting.delete(part))
  }
  return canRender
}

/** Splits a long list into portions that are rendered one after the other. */
export const portionsOf = <Row>(rows: Row[], size: number) =>
  Array.from({ length: Math.ceil(rows.length / size) }, (_, at) =>
    rows.slice(at * size, (at + 1) * size),
  )

/**
 * Returns a ref that becomes true once the rest of the view is drawn. For parts that take long to
 * render and are not visible at first.
 */
export function useDeferredRender() {
  count(rowsAtOnce)
  return useRenderTurn(rowsAtOnce, false)
}
