import { FeedbackNotifications } from './feedback-notifications'

/** Returns the texts or translation keys of the banners on the screen. */
export const shownBanners = () => FeedbackNotifications().notifications.map(({ body }) => body)
