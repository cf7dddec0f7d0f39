import type { Lifetime } from '@/_core/kernel/lifetime'

/**
 * Runs work in a turn of its own, in order. Timers that follow each other wait 4 ms each, which would
 * hold a page of the feed back for a tenth of a second; messages do not.
 */
export function createNextTurn(lifetime: Lifetime) {
  const { port1, port2 } = new MessageChannel()
  const queue: (() => void)[] = []
  port1.onmessage = () => lifetime.isOver || queue.shift()!()
  lifetime.onEnd(() => port1.close())

  return function nextTurn(work: () => void) {
    queue.push(work)
    port2.postMessage(null)
  }
}
