import type { ArticleQuery } from '@/_components/portal/cavora-cards/first-articles'
import { setCardPictures } from '@/_components/portal/cavora-cards-item/first-picture'
import { HubsEvents } from '@/_core/data/cavora-v2'
import { scope } from '@/_core/kernel/scope'
import { usePagedList } from '@/_core/paged-list/paged-list'

/** Reads a page of the hub's events, with the pictures that their cards show. */
export const readEvents = async (query: ArticleQuery) =>
  setCardPictures(await HubsEvents.query({ hubsSlug: scope.hub?.slug, ...query }))

export function hubHasEvents() {
  const { hasEvents, disableEvents } = scope.hub?.settings ?? {}
  return !!hasEvents && !disableEvents
}

/** Creates a paged list of all events of the hub. */
export const useEventPages = (limit: number) =>
  usePagedList(async (page) => {
    const events = await readEvents({ limit, page })
    const { length, totalElements } = events
    // If the response has no total number of events, a page that is not full is the last one.
    events.isLast =
      totalElements === undefined
        ? length < limit
        : page * (events.limit ?? limit) + length >= totalElements
    return events
  })
