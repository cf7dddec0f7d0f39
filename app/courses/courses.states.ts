import type { ScreenState } from '@/_core/navigation/router'

export const coursesStates: ScreenState[] = [
  { name: 'app.courses', abstract: true, url: '/courses' },
  {
    name: 'app.courses.list',
    url: '',
    views: { 'content@app': () => import('./courses.list.mobile.vue') },
  },
]
