import { ref } from 'vue'
import { useLifetime } from '../kernel/lifetime'
import { afterDrawing } from '../kernel/pause'

/** What a slow phone builds in a moment that nobody notices. */
export const rowsAtOnce = 20

/** Of this moment. */
let built = 0
let isRunning = false
const waiting = new Set<{ rows: number; begin(): void }>()

function count(rows: number) {
  built += rows
  // The screen is drawn in between: on a busy phone, a timer alone may go off before that.
  if (!isRunning) void afterDrawing().then(goOn)
  isRunning = true
}

function goOn() {
  isRunning = false
  built = 0
  for (const part of waiting) {
    if (built >= rowsAtOnce) return
    waiting.delete(part)
    count(part.rows)
    part.begin()
  }
}

/** Becomes true when it is the turn of some rows to be built: all lists share each moment. */
export function useTurn(rows: number, isUrgent: boolean) {
  const isThere = ref(isUrgent || built < rowsAtOnce)
  if (isThere.value) count(rows)
  else {
    const part = { rows, begin: () => (isThere.value = true) }
    waiting.add(part)
    useLifetime().onEnd(() => waiting.delete(part))
  }
  return isThere
}

/** A long list in parts, each to be built in its turn. */
export const portionsOf = <Row>(rows: Row[], size: number) =>
  Array.from({ length: Math.ceil(rows.length / size) }, (_, at) =>
    rows.slice(at * size, (at + 1) * size),
  )

/** For what is much work and not seen at first: becomes true once the rest of its view is drawn. */
export function useLaterTurn() {
  count(rowsAtOnce)
  return useTurn(rowsAtOnce, false)
}
