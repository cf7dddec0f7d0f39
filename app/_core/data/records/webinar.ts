import type { Optional } from '../../kernel/optional'

/** What changes about a webinar when a panelist leads it. */
export type WebinarProgress = Optional<{
  status: 'SCHEDULED' | 'READY' | 'LIVE' | 'FINISHED' | 'CANCELED'
  /** Where questions to the panel go. */
  chatRoom: { roomId: string }
}>
