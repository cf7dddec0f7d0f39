import type { Transition } from '@uirouter/core'
import { landingState } from '@/_core/config/app'
import { HubsNews } from '@/_core/data/cavora-v2'
import { crumb, homeCrumb, titleCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'

const listCrumb = crumb('NEWS', 'app.news.list')

function ResolveNews(change: Transition) {
  const { hubsSlug, newsSlug } = change.params()
  return HubsNews.get({ hubsSlug, hubsNewsId: newsSlug })
}

export const newsStates: ScreenState[] = [
  { name: 'app.news', abstract: true, url: '/news' },
  {
    name: 'app.news.list',
    url: '',
    data: {
      stateType: 'PUBLIC',
      redirectTo: 'defaultLoggedState',
      breadCrumb: [homeCrumb, listCrumb],
    },
    views: { 'content@app': () => import('./news.list.mobile.vue') },
  },
  {
    name: 'app.news.read',
    url: '/{newsSlug:[^/]+}',
    data: {
      breadCrumb: [crumb('HOME', landingState()), listCrumb, titleCrumb('app.news.read')],
    },
    guards: { news: ResolveNews },
    views: { 'content@app': () => import('./news.read.mobile.vue') },
  },
]
