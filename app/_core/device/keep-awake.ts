import { createTurns } from '../kernel/turns'

const inTurn = createTurns()

/** Keeps the screen from going dark, or lets it again. A phone that cannot do so goes without. */
export function keepAwake(isKept: boolean) {
  inTurn(async () => {
    const { KeepAwake } = await import('@capacitor-community/keep-awake')
    await (isKept ? KeepAwake.keepAwake() : KeepAwake.allowSleep())
  }).catch(() => undefined)
}
