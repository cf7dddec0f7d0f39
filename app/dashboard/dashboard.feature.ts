import { landingState } from '@/_core/config/app'
import type { Feature } from '@/_core/feature'

const name = 'app.dashboard.home'

/** Where members land when their hub prefers it to the feed. */
export const dashboard: Feature = {
  states: [
    { name: 'app.dashboard', abstract: true, url: '/dashboard' },
    {
      name,
      url: '',
      data: { stateType: 'PRIVATE', redirectTo: 'LOGIN' },
      redirectTo: () => (landingState() === name ? undefined : landingState()),
      views: {
        'content@app': () => import('./dashboard.home.mobile.vue'),
        'menuLeft@app': () => import('@/_components/main-menu/main-menu.mobile.vue'),
      },
    },
  ],
}
