import { bounce } from '@/_core/navigation/bounce'
import type { ScreenState } from '@/_core/navigation/router'
import { ResolveCourse } from './course.guards'

const forVisitors = { stateType: 'PUBLIC', redirectTo: 'defaultLoggedState' } as const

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
    data: forVisitors,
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
    data: forVisitors,
    views: { content: () => import('./course.introduction.welcome.mobile.vue') },
  },
  {
    name: 'app.course.introduction.features',
    url: '/features',
    data: forVisitors,
    views: { content: () => import('./course.introduction.features.mobile.vue') },
  },
]
