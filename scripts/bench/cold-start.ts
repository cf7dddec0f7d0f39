import { kilobytes, megabytes, ms, type Stage, times } from './scene.ts'

/** Starts the app with empty caches, and measures until a given part of its first screen is visible. */
export const coldStart =
  (part: string) =>
  async ({ phone, openPhone }: Stage) => {
    // Measure an empty page right before the app. On a busy machine both are slow, so their ratio says more
    // than either time. Use the fastest of three empty pages, because a slow one would make the app look
    // better.
    let empty = Infinity
    for (let count = 0; count < 3; count++) {
      const other = await openPhone()
      empty = Math.min(empty, await other.startEmpty())
      await other.close()
    }

    const { screen, blocking, script } = await phone.start('', part)
    return {
      'first useful screen': ms(screen),
      'an empty page': ms(empty),
      'the one against the other': times(screen / empty),
      'blocking time': ms(blocking),
      'JavaScript before it': kilobytes(script),
      'memory afterwards': megabytes(await phone.memory()),
    }
  }
