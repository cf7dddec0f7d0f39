import type { RawParams } from '@uirouter/core'
import { Authentication } from '../session/authentication'
import { AppHistory } from './app-history'
import { currentScreen, router } from './router'

export type BackState = [name: string, params: RawParams]

/** The screens that show pages, each with the screen that lies above its topmost pages. */
const screensAbove: Record<string, string> = {
  'app.pages': 'app.home',
  'app.course.pages': 'app.course.home',
}

/** Returns the target of a page's "BACK" item: the page above it. Returns false for all other screens. */
export function getBackState(params = currentScreen.value.params): BackState | false {
  const { name } = currentScreen.value
  const above = screensAbove[name]
  if (!above) return false

  const { pagePath, ...others } = params
  const parents = String(pagePath).split('/').slice(0, -1)
  if (parents.length === 0) return [above, others]
  return [name, { ...others, pagePath: parents.join('/') }]
}

/** Takes members to the previous screen, and visitors, who often arrive by a link, to the parent page. */
export function goBackState([name, params]: BackState) {
  if (Authentication().getToken()) return AppHistory().goBack(-1, name, params)
  return router.stateService.go(name, params)
}
