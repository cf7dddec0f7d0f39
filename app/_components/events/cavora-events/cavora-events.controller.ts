import { reactive } from 'vue'
import { withFirstPictures } from '@/_components/portal/cavora-cards-item/first-picture'
import { HubsEvents } from '@/_core/data/cavora-v2'
import type { HubEvent } from '@/_core/data/records/article'
import { scope } from '@/_core/kernel/scope'

/** Reads one page, and none in a hub without events. */
export function CavoraEventsController(exclude: HubEvent[] | undefined, limit: number | undefined) {
  const vm = reactive({ events: [] as HubEvent[], hasMore: false })
  const { slug: hubsSlug, settings } = scope.hub!
  if (settings?.disableEvents || !settings?.hasEvents) return vm

  const excludes = Array.isArray(exclude) ? exclude.map((event) => event?.id) : undefined
  HubsEvents.query({ hubsSlug, limit: limit ?? 4, page: 0, excludes }).then(
    (page) => {
      vm.events = withFirstPictures([...page].slice(0, limit))
      vm.hasMore = (page.totalElements ?? 0) > (page.limit ?? page.length)
    },
    (failure: Error) => console.warn('cavoraEvents:', failure.message),
  )
  return vm
}
