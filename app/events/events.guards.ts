import type { Transition } from '@uirouter/core'
import { HubsEvents } from '@/_core/data/cavora-v2'
import type { HubEvent } from '@/_core/data/records/article'
import { SocialWebinars } from '@/_core/data/social-v1'
import { optionalResponse } from '@/_core/http/optional-response'

/**
 * The request for the event that each navigation opens. Two guards need the event at the same time, and share
 * the request.
 */
const reads = new WeakMap<Transition, Promise<HubEvent>>()

export function ResolveEvent(change: Transition) {
  const { hubsSlug, eventsSlug } = change.params()
  if (!reads.has(change)) reads.set(change, HubsEvents.get({ hubsSlug, hubsEventsId: eventsSlug }))
  return reads.get(change)!
}

/**
 * Returns the webinar of an event, or false. If it can't be loaded now, the event opens anyway and its view
 * tries again.
 */
export async function ResolveEventWebinar(change: Transition) {
  const { internalWebinarId: webinarsToken } = await ResolveEvent(change)
  if (!webinarsToken) return false
  return (await optionalResponse(SocialWebinars.get({ webinarsToken }))) ?? false
}
