import type { SentNetwork } from '../data/records/social-network'

/** Returns the name of a network that members see. */
export const networkName = (network?: SentNetwork) =>
  network?.content?.name || network?.name || network?.slug || ''
