import type { ScreenState } from '@/_core/navigation/router'

export const errorsStates: ScreenState[] = [
  {
    name: 'app.errors',
    abstract: true,
    url: '/errors',
    data: { breadCrumb: [{ label: 'ERRORS', state: 'app.errors.home' }] },
  },
  {
    name: 'app.errors.home',
    url: '/:errorId',
    params: { errorId: 'unknown' },
    data: { breadCrumb: [{ label: 'HOME', state: 'app.errors.home' }] },
    views: { 'content@app': () => import('./errors.home.mobile.vue') },
  },
]
