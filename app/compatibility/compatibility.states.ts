import { bounce } from '@/_core/navigation/bounce'
import type { ScreenState } from '@/_core/navigation/router'

const leadsTo = (name: string) => ({ page: bounce(name) })

/** Events and news used to belong to a course. Their old URLs redirect to the events and news of the hub. */
export const compatibilityStates: ScreenState[] = [
  { name: 'app.course.events', abstract: true, url: '/events' },
  { name: 'app.course.events.list', url: '', guards: leadsTo('app.events.list') },
  {
    name: 'app.course.events.read',
    url: '/:eventsSlug?{recording:int}',
    guards: leadsTo('app.events.read'),
  },
  { name: 'app.course.news', abstract: true, url: '/news' },
  { name: 'app.course.news.list', url: '', guards: leadsTo('app.news.list') },
  { name: 'app.course.news.read', url: '/:newsSlug', guards: leadsTo('app.news.read') },
]
