/** The time in milliseconds after which loaded data counts as outdated. */
const newFor = 60_000

/**
 * Whether data that was loaded or saved at the time `moment` should be loaded again, because it may have
 * changed on another device since then.
 */
export const isOutdated = (moment: number) => Date.now() - moment > newFor
