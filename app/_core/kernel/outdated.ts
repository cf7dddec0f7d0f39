/** How long data counts as up to date, in milliseconds. */
const maxAge = 60_000

/** Whether data that was read or written at `moment` may have been changed on another device since. */
export const isOutdated = (moment: number) => Date.now() - moment > maxAge
