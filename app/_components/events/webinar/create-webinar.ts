import { HubsEventsWebinar } from '@/_core/data/cavora-v2'
import type { HubEvent } from '@/_core/data/records/article'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import type { Lifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'

const maxTries = 60
/** The pause between two requests for the token of the new webinar, in milliseconds. */
const pollInterval = 500

/**
 * Creates the webinar of an event, and polls for its token, which is then stored in the event. Returns the
 * token, or undefined if the request fails, if it takes too long or if `life` has ended.
 */
export async function createWebinar(event: HubEvent, life: Lifetime) {
  const keys = { hubsSlug: scope.hub!.slug, hubsEventsSlug: event.slug }
  for (let count = 0; count < maxTries && !event.internalWebinarId; count++) {
    if (count > 0) await pause(pollInterval)
    const answer = !life.isOver && (await HubsEventsWebinar.query(keys).catch(reportUnexpected))
    if (!answer) break
    event.internalWebinarId ||= answer[0]?.webinar
  }
  return event.internalWebinarId
}
