import type { Transition } from '@uirouter/core'
import { HubsEvents } from '@/_core/data/cavora-v2'
import type { HubEvent } from '@/_core/data/records/article'
import { SocialWebinars } from '@/_core/data/social-v1'
import { answerOf } from '@/_core/http/answer-of'

/** The guards of a screen are asked together, and both need the event. */
const reads = new WeakMap<Transition, Promise<HubEvent>>()

export function ResolveEvent(change: Transition) {
  const { hubsSlug, eventsSlug } = change.params()
  if (!reads.has(change)) reads.set(change, HubsEvents.get({ hubsSlug, hubsEventsId: eventsSlug }))
  return reads.get(change)!
}

/** One that cannot be read now keeps nobody from its event, whose view asks for it again. */
export async function ResolveEventWebinar(change: Transition) {
  const { internalWebinarId: webinarsToken } = await ResolveEvent(change)
  if (!webinarsToken) return false
  return (await answerOf(SocialWebinars.get({ webinarsToken }))) ?? false
}
