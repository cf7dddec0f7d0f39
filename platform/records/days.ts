/** The demo hub lives in the present: its dates are so many days from now, or ago. */
export const inDays = (days: number) => new Date(Date.now() + days * 24 * 3600 * 1000).toISOString()
