import { useEventPages } from '@/_components/events/event-pages'
import { useScreenTitle } from '@/_core/navigation/screen-title'

export function EventsListController() {
  useScreenTitle('EVENTS')
  const list = useEventPages()
  // A pull adds the next page, as scrolling does.
  return { list, pulled: { refresh: list.loadMore } }
}
