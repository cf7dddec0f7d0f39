import type { SentNetwork } from '../data/records/social-network'

/** What members know it by. */
export const networkName = (network?: SentNetwork) =>
  network?.content?.name || network?.name || network?.slug || ''
