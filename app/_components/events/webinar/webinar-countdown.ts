import { Countdown } from '@/_core/countdown/countdown'
import type { Webinar } from '@/_core/data/records/webinar'

/** Counts down to the start of a webinar; all who show it share the one. */
export const countdownTo = ({ token, startAt }: Webinar) =>
  Countdown().init(`webinar_${token}`, startAt)
