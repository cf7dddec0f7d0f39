import type { ScreenState } from '@/_core/navigation/router'
import { ResolveEvent, ResolveEventWebinar } from './events.guards'

const list = { label: 'EVENTS', state: 'app.events.list' }

export const eventsStates: ScreenState[] = [
  {
    name: 'app.events',
    abstract: true,
    url: '/events',
    data: { breadCrumb: [{ label: 'HOME', state: 'app.home' }, list] },
    views: { 'content@app': () => import('./events.mobile.vue') },
  },
  {
    name: 'app.events.list',
    url: '/',
    views: { content: () => import('./events.list.mobile.vue') },
  },
  {
    name: 'app.events.read',
    url: '/:eventsSlug',
    guards: { event: ResolveEvent, webinar: ResolveEventWebinar },
    views: { content: () => import('./events.read.mobile.vue') },
  },
]
