import type { Optional } from '../../kernel/optional'

/** The ids that a phone needs to register at the push service for the notifications of a hub or a course. */
export type MobileSettings = Optional<{
  oneSignalId: string
  senderId: string
}>
