import { DATA_PRELOAD } from '@/_core/config/data-preload'
import type { ScreenState } from '@/_core/navigation/router'

export const mainStates: ScreenState[] = [
  {
    name: 'app',
    abstract: true,
    url: '/:hubsSlug/:countriesSlug/:languagesSlug?doBootstrap',
    params: {
      hubsSlug: DATA_PRELOAD.hubsSlug,
      countriesSlug: DATA_PRELOAD.country,
      languagesSlug: DATA_PRELOAD.language,
    },
  },
  { name: 'app.home', url: '', redirectTo: 'app.introduction.welcome' },
  {
    name: 'app.introduction',
    abstract: true,
    url: '/introduction',
    views: { '@': () => import('./main.introduction.mobile.vue') },
  },
  {
    name: 'app.introduction.welcome',
    url: '/welcome',
    views: { content: () => import('./main.introduction.welcome.mobile.vue') },
  },
]
