import type { NetworkEntry } from '@/_core/data/social/types'

/** Whether any of its counters has something to tell. */
export const hasStatistics = ({ statistics }: NetworkEntry) =>
  statistics.some(({ total = 0 }) => total > 0)
