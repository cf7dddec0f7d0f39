import { computed, reactive, watch } from 'vue'
import { useFirstPage } from '@/_components/portal/cavora-cards/first-page'
import type { HubEvent } from '@/_core/data/records/article'
import { readCount } from '@/_core/markup/read-count'
import { hubHasEvents, readEvents } from '../read-events'

/** Reads one page, and none in a hub without events. */
export function CavoraEventsController(exclude?: HubEvent[], count?: number) {
  const limit = readCount(count, 4)
  const excludes = Array.isArray(exclude) ? exclude.flatMap((event) => event?.id ?? []) : undefined
  const { items, hasMore, load } = useFirstPage(() => readEvents({ limit, page: 0, excludes }))
  // The first screen of a visitor may stand before the hub has told its settings.
  watch(hubHasEvents, (hasEvents) => hasEvents && load(), { immediate: true })

  return reactive({ events: computed(() => items.value.slice(0, limit)), hasMore })
}
