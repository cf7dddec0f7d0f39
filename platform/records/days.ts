/**
 * Returns the date that is a number of days from now, or ago if the number is negative. The demo hub uses
 * such dates, so that its events and news always look current.
 */
export const inDays = (days: number) => new Date(Date.now() + days * 24 * 3600 * 1000).toISOString()
