import { courseCrumb, homeCrumb, titleCrumb } from '@/_core/navigation/bread-crumbs'
import type { ScreenState } from '@/_core/navigation/router'
import { ResolveCoursePage, ResolvePage } from './pages.guards'

const pagePath = { raw: true, squash: false }
const route = { url: '/pages/{pagePath:PagePath}', params: { pagePath } }
const views = { 'content@app': () => import('./pages.read.mobile.vue') }

export const pagesStates: ScreenState[] = [
  {
    name: 'app.pages',
    ...route,
    data: { breadCrumb: [homeCrumb, titleCrumb('app.pages')] },
    guards: { page: ResolvePage },
    views,
  },
  {
    name: 'app.course.pages',
    ...route,
    data: { breadCrumb: [homeCrumb, courseCrumb('app.course.home'), titleCrumb('app.pages')] },
    guards: { page: ResolveCoursePage },
    views,
  },
]
