import { HubsEventsWebinar } from '@/_core/data/cavora-v2'
import type { HubEvent } from '@/_core/data/records/article'
import type { Lifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'

const tries = 60
/** In milliseconds. */
const betweenTries = 500

/**
 * Has the webinar of an event made, and asks until its token is there: the event then holds it. Without
 * one, it failed, took too long, or nobody waits any more.
 */
export async function createWebinar(event: HubEvent, life: Lifetime) {
  const keys = { hubsSlug: scope.hub!.slug, hubsEventsSlug: event.slug }
  for (let count = 0; count < tries && !event.internalWebinarId; count++) {
    if (count > 0) await pause(betweenTries)
    const answer = !life.isOver && (await HubsEventsWebinar.query(keys).catch(() => undefined))
    if (!answer) break
    event.internalWebinarId ||= answer[0]?.webinar
  }
  return event.internalWebinarId
}
