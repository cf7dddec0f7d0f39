/** In milliseconds. */
const newFor = 60_000

/** Whether what was read or written at a moment may have been changed on another device since. */
export const isOutdated = (moment: number) => Date.now() - moment > newFor
