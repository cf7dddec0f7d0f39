import { ref } from 'vue'
import { useLifetime } from '../kernel/lifetime'

/** What a slow phone builds in a moment that nobody notices. */
export const rowsAtOnce = 20

/** Of this moment. */
let built = 0
let timer: ReturnType<typeof setTimeout> | undefined
const waiting = new Set<{ rows: number; begin(): void }>()

function count(rows: number) {
  built += rows
  // The screen is drawn in between.
  timer ??= setTimeout(goOn, 16)
}

function goOn() {
  timer = undefined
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
