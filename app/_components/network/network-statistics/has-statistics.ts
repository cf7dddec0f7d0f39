import type { NetworkEntry } from '@/_core/data/social/types'

/** Whether any counter of the entry is above 0. */
export const hasStatistics = ({ statistics }: NetworkEntry) =>
  statistics.some(({ total = 0 }) => total > 0)
