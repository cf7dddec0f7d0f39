import { withFirstPictures } from '@/_components/portal/cavora-cards-item/first-picture'
import { HubsEvents } from '@/_core/data/cavora-v2'
import { scope } from '@/_core/kernel/scope'
import { usePagedList } from '@/_core/paged-list/paged-list'

/** The events of the hub, page by page, each with the picture for its card. */
export const useEventPages = (limit = 10) =>
  usePagedList(async (page) => {
    const events = await HubsEvents.query({ hubsSlug: scope.hub!.slug, limit, page })
    const { length, totalElements } = events
    // Where the service tells no total, a short page is the last.
    events.isLast =
      totalElements === undefined
        ? length < limit
        : page * (events.limit ?? limit) + length >= totalElements
    return withFirstPictures(events)
  })
