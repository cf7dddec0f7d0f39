/**
 * Resolves after `time` milliseconds. Check afterwards whether the result is still needed: see `Lifetime`.
 */
export const pause = (time: number) =>
  new Promise<undefined>((resolve) => setTimeout(resolve, time))

/** Resolves when the next frame has been painted, or after 250 ms: browsers don't paint a hidden page. */
export const afterDrawing = () =>
  Promise.race([
    new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve))),
    pause(250),
  ])
