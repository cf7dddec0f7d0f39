import type { Webinar } from '@/_core/data/records/webinar'
import { SocialWebinars } from '@/_core/data/webinars'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import type { Lifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { attempt } from './attempt'

/**
 * Saves a new poster for a webinar. Sends the whole webinar, as the service requires. Returns whether it
 * succeeded.
 */
export const savePoster = (webinar: Webinar, posterFileId: number) =>
  attempt(
    SocialWebinars.create({ ...webinar, webinarsToken: webinar.token, posterFileId }).save(),
    {
      success: 'FEEDBACK_WEBINAR_UPDATED',
      error: 'FAIL_TO_SAVE_WEBINAR',
    },
  )

const maxTries = 10
/** The pause between two requests that check whether the webinar has its new poster, in milliseconds. */
const pollInterval = 1050

/** Polls for the webinar until it has the new poster. Returns undefined if that fails or takes too long. */
export async function readWithPoster({ token }: Webinar, posterFileId: number, life: Lifetime) {
  for (let count = 0; count < maxTries; count++) {
    await pause(pollInterval)
    if (life.isOver) return
    const webinar = await SocialWebinars.get({ webinarsToken: token }).catch(reportUnexpected)
    if (!webinar || webinar.posterFileId === posterFileId) return webinar
  }
}
