import type { Feature } from '@/_core/feature'
import { requireLandingScreen } from '@/_core/navigation/bounce'
import { crumb } from '@/_core/navigation/bread-crumbs'

const name = 'app.feed.list'

/** The home screen of members, unless their hub prefers the dashboard. */
export const feed: Feature = {
  states: [
    {
      name: 'app.feed',
      abstract: true,
      url: '/feed',
      guards: { defaultLoggedState: requireLandingScreen(name) },
    },
    {
      name,
      url: '',
      data: {
        stateType: 'PRIVATE',
        redirectTo: 'LOGIN',
        breadCrumb: [crumb('FEED', name)],
      },
      // Requests the first page of the feed while the frame around the feed is still loading.
      guards: { readers: async () => (await import('./feed.readers')).createReaders() },
      views: {
        'content@app': () => import('./feed.list.mobile.vue'),
        'menuLeft@app': () =>
          import('@/_components/frame/main-menu/main.navigation.include.mobile.vue'),
      },
    },
  ],
}
