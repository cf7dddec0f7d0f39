import { crumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'

export const errorsStates: ScreenState[] = [
  {
    name: 'app.errors',
    abstract: true,
    url: '/errors',
    data: { breadCrumb: [crumb('ERRORS', 'app.errors.home')] },
  },
  {
    name: 'app.errors.home',
    url: '/:errorId',
    params: { errorId: 'unknown' },
    data: { breadCrumb: [crumb('HOME', 'app.errors.home')] },
    views: { 'content@app': () => import('./errors.home.mobile.vue') },
  },
]
