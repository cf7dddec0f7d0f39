/** What changes about a webinar when a panelist leads it. */
export interface WebinarProgress {
  status: 'SCHEDULED' | 'READY' | 'LIVE' | 'FINISHED' | 'CANCELED'
  /** Where questions to the panel go. */
  chatRoom?: { roomId: string }
}
