import type { Lifetime } from '@/_core/kernel/lifetime'

/**
 * Runs each piece of work as a task of its own, in order. Uses messages, since the browser delays consecutive
 * timers by 4 ms each, which would add a tenth of a second to a page of the feed.
 */
export function createTaskQueue(lifetime: Lifetime) {
  const { port1, port2 } = new MessageChannel()
  const queue: (() => void)[] = []
  port1.onmessage = () => lifetime.isOver || queue.shift()!()
  lifetime.onEnd(() => port1.close())

  return function scheduleTask(work: () => void) {
    queue.push(work)
    port2.postMessage(null)
  }
}
