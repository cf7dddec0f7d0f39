import { SocialWebinars } from '@/_core/data/social-v1'
import { crumb, homeCrumb, titleCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'

const breadCrumb = [homeCrumb, crumb('WEBINARS', 'app.webinars.list')]

export const webinarsStates: ScreenState[] = [
  {
    name: 'app.webinars',
    abstract: true,
    url: '/webinars',
    data: { breadCrumb },
    views: { 'content@app': () => import('./webinars.mobile.vue') },
  },
  {
    name: 'app.webinars.list',
    url: '',
    views: { 'content@app': () => import('./webinars.list.mobile.vue') },
  },
  {
    name: 'app.webinars.read',
    url: '/:webinarsToken',
    data: {
      stateType: 'PRIVATE',
      redirectTo: 'LOGIN',
      breadCrumb: [...breadCrumb, titleCrumb('app.webinars.read')],
    },
    guards: {
      webinar: (change) => SocialWebinars.get({ webinarsToken: change.params().webinarsToken }),
    },
    views: {
      webinarContent: () => import('./webinars.read.mobile.vue'),
      'menuRight@app': () => import('./webinars.navigation.include.mobile.vue'),
    },
  },
]
