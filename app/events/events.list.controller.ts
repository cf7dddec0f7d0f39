import { useEventPages } from '@/_components/events/read-events'
import { useScreenTitle } from '@/_core/navigation/screen-title'

export function EventsListController() {
  useScreenTitle('EVENTS')
  const list = useEventPages(10)
  // A pull adds the next page, as scrolling does.
  return { list, pull: { refresh: list.loadMore } }
}
