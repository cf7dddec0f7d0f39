import type { Optional } from '../../kernel/optional'

/** With what a phone registers for the push messages of a hub or a course. */
export type MobileSettings = Optional<{
  oneSignalId: string
  senderId: string
}>
