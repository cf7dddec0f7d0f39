import { useEventPages } from '@/_components/events/read-events'
import { useScreenTitle } from '@/_core/navigation/screen-title'

export function EventsListController() {
  useScreenTitle('EVENTS')
  return { list: useEventPages(10) }
}
