import { createQueue } from '../kernel/queue'

const enqueue = createQueue()

/** Keeps the screen on, or lets it turn off again. Does nothing on a phone that cannot do so. */
export function keepAwake(isKept: boolean) {
  enqueue(async () => {
    const { KeepAwake } = await import('@capacitor-community/keep-awake')
    await (isKept ? KeepAwake.keepAwake() : KeepAwake.allowSleep())
  }).catch(() => undefined)
}
