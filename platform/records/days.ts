/** Returns a date so many days from now, or ago if negative. So the demo hub's dates stay current. */
export const inDays = (days: number) => new Date(Date.now() + days * 24 * 3600 * 1000).toISOString()
