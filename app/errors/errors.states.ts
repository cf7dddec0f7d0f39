import type { ScreenState } from '@/_core/navigation/router'

export const errorsStates: ScreenState[] = [
  {
    name: 'app.errors',
    abstract: true,
    url: '/errors',
    views: { '@': () => import('./errors.mobile.vue') },
  },
  {
    name: 'app.errors.home',
    url: '/:errorId',
    params: { errorId: 'unknown' },
    views: { content: () => import('./errors.home.mobile.vue') },
  },
]
