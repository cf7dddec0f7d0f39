import { useEventPages } from '@/_components/events/read-events'
import { useScreenTitle } from '@/_core/navigation/screen-title'

export function MainIntroductionEventsController() {
  useScreenTitle('EVENTS')
  return { list: useEventPages(20) }
}
