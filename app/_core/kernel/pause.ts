/** In milliseconds. Look afterwards whether somebody still waits: `Lifetime`. */
export const pause = (time: number) =>
  new Promise<undefined>((resolve) => setTimeout(resolve, time))

/** Until the next frame is on the screen. A page that is out of sight is not drawn. */
export const afterDrawing = () =>
  Promise.race([
    new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve))),
    pause(250),
  ])
