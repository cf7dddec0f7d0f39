import { landingState } from '@/_core/config/app'
import { crumb, homeCrumb, titleCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'
import { ResolveEvent, ResolveEventWebinar } from './events.guards'

const listCrumb = crumb('EVENTS', 'app.events.list')

export const eventsStates: ScreenState[] = [
  {
    name: 'app.events',
    abstract: true,
    url: '/events',
    data: { breadCrumb: [homeCrumb, listCrumb] },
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
    data: {
      breadCrumb: [crumb('HOME', landingState()), listCrumb, titleCrumb('app.events.read')],
    },
    guards: { event: ResolveEvent, webinar: ResolveEventWebinar },
    views: { content: () => import('./events.read.mobile.vue') },
  },
]
