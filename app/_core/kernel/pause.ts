/** In milliseconds. Look afterwards whether somebody still waits: `Lifetime`. */
export const pause = (time: number) =>
  new Promise<undefined>((resolve) => setTimeout(resolve, time))
