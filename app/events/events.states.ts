import type { ScreenState } from '@/_core/navigation/router'
import { ResolveEvent, ResolveEventWebinar } from './events.guards'

const breadCrumb = [
  { label: 'HOME', state: 'app.home' },
  { label: 'EVENTS', state: 'app.events.list' },
]

export const eventsStates: ScreenState[] = [
  {
    name: 'app.events',
    abstract: true,
    url: '/events',
    data: { breadCrumb },
    views: { 'content@app': () => import('./events.mobile.vue') },
  },
  {
    name: 'app.events.list',
    url: '',
    views: { content: () => import('./events.list.mobile.vue') },
  },
  {
    name: 'app.events.read',
    url: '/:eventsSlug',
    data: { breadCrumb: [...breadCrumb, { label: '{{ state.title }}', state: 'app.events.read' }] },
    guards: { event: ResolveEvent, webinar: ResolveEventWebinar },
    views: { content: () => import('./events.read.mobile.vue') },
  },
]
