import type { SentNetwork } from '@/_core/data/records/social-network'

const icons = { INVITED_ONLY: 'fa-user-lock', PUBLIC_READ: 'fa-user-secret', PUBLIC: 'fa-users' }

/** Returns the icon that shows who can use a network. */
export const privacyIcon = (network?: SentNetwork, unknown = 'fa-question') =>
  (network?.privacy && icons[network.privacy]) || unknown
