import { FeedbackNotifications } from './feedback-notifications'

/** What the banners on the screen tell: texts, or their keys. */
export const shownBanners = () => FeedbackNotifications().notifications.map(({ body }) => body)
