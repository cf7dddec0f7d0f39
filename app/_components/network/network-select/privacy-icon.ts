import type { SocialNetwork } from '@/_core/network/hubs-social-networks'

const icons = { INVITED_ONLY: 'fa-user-lock', PUBLIC_READ: 'fa-user-secret', PUBLIC: 'fa-users' }

/** For whom a network is. */
export const privacyIcon = (network?: SocialNetwork) =>
  (network?.privacy && icons[network.privacy]) || 'fa-question'
