import appleBadge from '../images/apple-store-badge.svg'
import googleBadge from '../images/google-play-badge.svg'

/** The app stores in which users can get the authenticator app. */
export const stores = [
  {
    badge: googleBadge,
    title: 'AUT.STORES.GOOGLE.TITLE',
    link: 'https://play.google.com/store/apps/details?id=com.google.android.apps.authenticator2',
  },
  {
    badge: appleBadge,
    title: 'AUT.STORES.APPLE.TITLE',
    link: 'https://apps.apple.com/app/google-authenticator/id388497605',
  },
]
