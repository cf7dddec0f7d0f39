/**
 * Waits for a number of milliseconds. Afterwards, check whether the work is still needed, for example with a
 * `Lifetime`.
 */
export const pause = (time: number) =>
  new Promise<undefined>((resolve) => setTimeout(resolve, time))

/**
 * Waits until the browser has painted the next frame, but no longer than 250 ms, because a hidden page is
 * never painted.
 */
export const afterDrawing = () =>
  Promise.race([
    new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve))),
    pause(250),
  ])
