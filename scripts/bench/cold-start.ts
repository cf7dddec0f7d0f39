import { kilobytes, megabytes, ms, type Stage, times } from './scene.ts'

/** Starts the app with empty caches, up to a part of the screen that it opens with. */
export const coldStart =
  (part: string) =>
  async ({ phone, openPhone }: Stage) => {
    // In the same moment: on a busy machine both are slow, and their ratio tells more than either.
    // The quickest of three, since a slow one would flatter the app.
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
