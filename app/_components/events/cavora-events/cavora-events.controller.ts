import { reactive } from 'vue'
import { useFirstArticles } from '@/_components/portal/cavora-cards/first-articles'
import type { HubEvent } from '@/_core/data/records/article'
import { hubHasEvents, readEvents } from '../read-events'

export function CavoraEventsController(exclude?: HubEvent[], limit?: number) {
  const inputs = { exclude, limit }
  const { items, hasMore, isFirstLoad } = useFirstArticles(readEvents, hubHasEvents, inputs)
  return reactive({ events: items, hasMore, isFirstLoad })
}
