import type { SentNetwork } from '../data/records/social-network'

/** Returns the name of a network as it is shown to members. */
export const networkName = (network?: SentNetwork) =>
  network?.content?.name || network?.name || network?.slug || ''
