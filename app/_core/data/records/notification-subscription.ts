import type { Optional } from '../../kernel/optional'

/** A channel for a user's notifications: email, or push notifications on one phone. */
export type NotificationSubscription = {
  /**
   * The type of the subscription: "EMAIL", or "ANDROID" for push notifications on any phone, including
   * iPhones.
   */
  type: 'EMAIL' | 'ANDROID'
} & Optional<{
  enabled: boolean
  /**
   * The id of the app that shows the notifications. A user's list also contains subscriptions of the
   * platform's other apps.
   */
  appId: string
  appVersion: string
  appBuildNumber: number
  /** The app's client id at the authorization service. */
  client: string
  /**
   * The id of the user and the token of the subscription. The service sets both when the subscription is
   * saved for the first time.
   */
  profileId: number
  token: string
  emailFrequency: 'ONLINE' | 'DAILY' | 'WEEK' | 'MONTH'
  /** The phone's id at the push service. */
  uuid: string
}>
