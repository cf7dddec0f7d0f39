import type { Optional } from '../../kernel/optional'

/** The ids with which a phone registers for push notifications of a hub or a course. */
export type MobileSettings = Optional<{
  oneSignalId: string
  senderId: string
}>
