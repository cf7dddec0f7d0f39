import type { Webinar } from '@/_core/data/records/webinar'
import { SocialWebinars } from '@/_core/data/webinars'
import type { Lifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { attempt } from './attempt'

/** The service takes only the whole webinar. Gives whether it did. */
export const savePoster = (webinar: Webinar, posterFileId: number) =>
  attempt(
    SocialWebinars.create({ ...webinar, webinarsToken: webinar.token, posterFileId }).save(),
    {
      success: 'FEEDBACK_WEBINAR_UPDATED',
      error: 'FAIL_TO_SAVE_WEBINAR',
    },
  )

const tries = 10
/** In milliseconds. */
const betweenTries = 1050

/** A poster shows a moment after it was saved. Gives the webinar once it does, if it does. */
export async function readWithPoster({ token }: Webinar, posterFileId: number, life: Lifetime) {
  for (let count = 0; count < tries; count++) {
    await pause(betweenTries)
    if (life.isOver) return
    const webinar = await SocialWebinars.get({ webinarsToken: token }).catch(() => undefined)
    if (!webinar || webinar.posterFileId === posterFileId) return webinar
  }
}
