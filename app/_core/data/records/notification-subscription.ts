import type { Optional } from '../../kernel/optional'

/** One way in which a user hears of news: by mail, or by push messages on one phone. */
export type NotificationSubscription = {
  /** "ANDROID" stands for phones of every kind. */
  type: 'EMAIL' | 'ANDROID'
} & Optional<{
  enabled: boolean
  /** Of which app; other apps of the platform keep theirs in the same list. */
  appId: string
  appVersion: string
  appBuildNumber: number
  /** The app's client id at the authorization service. */
  client: string
  /** These two come from the service: without a token it does not have the entry yet. */
  profileId: number
  token: string
  emailFrequency: 'ONLINE' | 'DAILY' | 'WEEK' | 'MONTH'
  /** The phone's id at the push service. */
  uuid: string
}>
