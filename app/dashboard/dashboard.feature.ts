import type { Feature } from '@/_core/feature'
import { requireLandingScreen } from '@/_core/navigation/bounce'

const name = 'app.dashboard.home'

/** The home screen of members whose hub prefers the dashboard to the feed. */
export const dashboard: Feature = {
  states: [
    { name: 'app.dashboard', abstract: true, url: '/dashboard' },
    {
      name,
      url: '',
      data: { stateType: 'PRIVATE', redirectTo: 'LOGIN' },
      guards: { defaultLoggedState: requireLandingScreen(name) },
      views: {
        'content@app': () => import('./dashboard.home.mobile.vue'),
        'menuLeft@app': () =>
          import('@/_components/frame/main-menu/main.navigation.include.mobile.vue'),
      },
    },
  ],
}
