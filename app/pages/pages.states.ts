import type { ScreenState } from '@/_core/navigation/router'
import { ResolveCoursePage, ResolvePage } from './pages.guards'

/** A path may have several levels: "wiki/night-shift". */
const url = '/pages/{pagePath:any}'
const views = { 'content@app': () => import('./pages.read.mobile.vue') }

export const pagesStates: ScreenState[] = [
  { name: 'app.pages', url, guards: { page: ResolvePage }, views },
  { name: 'app.course.pages', url, guards: { page: ResolveCoursePage }, views },
]
