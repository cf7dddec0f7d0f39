import type { ScreenState } from '@/_core/navigation/router'

export const errorsStates: ScreenState[] = [
  { name: 'app.errors', abstract: true, url: '/errors' },
  {
    name: 'app.errors.home',
    url: '/:errorId',
    params: { errorId: 'unknown' },
    views: { 'content@app': () => import('./errors.home.mobile.vue') },
  },
]
