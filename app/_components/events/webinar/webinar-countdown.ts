import { Countdown } from '@/_core/countdown/countdown'
import type { Webinar } from '@/_core/data/records/webinar'

/** Returns the countdown to the start of a webinar. All components that show the webinar share it. */
export const countdownTo = ({ token, startAt }: Webinar) =>
  Countdown().init(`webinar_${token}`, startAt)
