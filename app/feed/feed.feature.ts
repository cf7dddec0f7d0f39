import { landingState } from '@/_core/config/app'
import type { Feature } from '@/_core/feature'

const name = 'app.feed.list'

/** Where members land, unless their hub prefers the dashboard. */
export const feed: Feature = {
  states: [
    { name: 'app.feed', abstract: true, url: '/feed' },
    {
      name,
      url: '',
      data: { stateType: 'PRIVATE', redirectTo: 'LOGIN' },
      redirectTo: () => (landingState() === name ? undefined : landingState()),
      views: {
        'content@app': () => import('./feed.list.mobile.vue'),
        'menuLeft@app': () => import('@/_components/main-menu/main-menu.mobile.vue'),
      },
    },
  ],
}
