import { bounce } from '@/_core/navigation/bounce'
import { courseCrumb, crumb, homeCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'
import { ResolveCourse } from './course.guards'

const forVisitors = { stateType: 'PUBLIC', redirectTo: 'defaultLoggedState' } as const
const welcomeCrumb = crumb('HOME', 'app.course.introduction.welcome')

export const courseStates: ScreenState[] = [
  {
    name: 'app.course',
    abstract: true,
    url: '/course/:courseSlug',
    guards: { course: ResolveCourse },
  },
  {
    name: 'app.course.home',
    url: '',
    data: { ...forVisitors, breadCrumb: [homeCrumb, courseCrumb('app.course.home')] },
    guards: { page: bounce('app.course.introduction.welcome') },
  },
  {
    name: 'app.course.introduction',
    abstract: true,
    url: '/introduction',
    views: {
      '@': () => import('@/_components/frame/introduction-frame/introduction-frame.mobile.vue'),
    },
  },
  {
    name: 'app.course.introduction.welcome',
    url: '/welcome',
    data: { ...forVisitors, breadCrumb: [welcomeCrumb] },
    views: { content: () => import('./course.introduction.welcome.mobile.vue') },
  },
  {
    name: 'app.course.introduction.features',
    url: '/features',
    data: {
      ...forVisitors,
      breadCrumb: [welcomeCrumb, crumb('FEATURES', 'app.course.introduction.features')],
    },
    views: { content: () => import('./course.introduction.features.mobile.vue') },
  },
]
