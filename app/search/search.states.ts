import { crumb, homeCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'

export const searchStates: ScreenState[] = [
  { name: 'app.search', abstract: true, url: '/search' },
  {
    name: 'app.search.list',
    url: '?q&types',
    params: { types: { array: true } },
    data: { breadCrumb: [homeCrumb, crumb('SEARCH', 'app.search.list')] },
    views: {
      'content@app': () => import('./search.list.mobile.vue'),
      'menuRight@app': () => import('./search.auxiliary.include.mobile.vue'),
    },
  },
]
