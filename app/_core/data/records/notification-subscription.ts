import type { Optional } from '../../kernel/optional'

/** A channel for a user's notifications: email, or push notifications on one phone. */
export type NotificationSubscription = {
  /** "ANDROID" stands for phones of every kind. */
  type: 'EMAIL' | 'ANDROID'
} & Optional<{
  enabled: boolean
  /** The app that the subscription is for. Other apps of the platform use the same list. */
  appId: string
  appVersion: string
  appBuildNumber: number
  /** The app's client id at the authorization service. */
  client: string
  /** The service sets these two fields. A subscription without a token has not been saved yet. */
  profileId: number
  token: string
  emailFrequency: 'ONLINE' | 'DAILY' | 'WEEK' | 'MONTH'
  /** The phone's id at the push service. */
  uuid: string
}>
