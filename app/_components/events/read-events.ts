import type { ArticleQuery } from '@/_components/portal/cavora-cards/first-articles'
import { withFirstPictures } from '@/_components/portal/cavora-cards-item/first-picture'
import { HubsEvents } from '@/_core/data/cavora-v2'
import { scope } from '@/_core/kernel/scope'
import { usePagedList } from '@/_core/paged-list/paged-list'

/** A page of the hub's events, ready for their cards. */
export const readEvents = async (query: ArticleQuery) =>
  withFirstPictures(await HubsEvents.query({ hubsSlug: scope.hub?.slug, ...query }))

export function hubHasEvents() {
  const { hasEvents, disableEvents } = scope.hub?.settings ?? {}
  return !!hasEvents && !disableEvents
}

/** All of them, page by page. */
export const useEventPages = (limit: number) =>
  usePagedList(async (page) => {
    const events = await readEvents({ limit, page })
    const { length, totalElements } = events
    // Where the service tells no total, a short page is the last.
    events.isLast =
      totalElements === undefined
        ? length < limit
        : page * (events.limit ?? limit) + length >= totalElements
    return events
  })
