import type { RawParams } from '@uirouter/core'
import { Authentication } from '../session/authentication'
import { AppHistory } from './app-history'
import { currentScreen, router } from './router'

export type BackState = [name: string, params: RawParams]

/**
 * The screens that show pages written by editors. For each, the screen that "BACK" opens on a page without a
 * parent page.
 */
const screensAbove: Record<string, string> = {
  'app.pages': 'app.home',
  'app.course.pages': 'app.course.home',
}

/**
 * Returns the screen that the button "BACK" of a hub's page opens: the parent page. Returns false if the
 * current screen does not show such a page.
 */
export function getBackState(params = currentScreen.value.params): BackState | false {
  const { name } = currentScreen.value
  const above = screensAbove[name]
  if (!above) return false

  const { pagePath, ...others } = params
  const parents = String(pagePath).split('/').slice(0, -1)
  if (parents.length === 0) return [above, others]
  return [name, { ...others, pagePath: parents.join('/') }]
}

/**
 * Handles the button "BACK" of a hub's page. Members return to the previous screen. Visitors, who often
 * arrive by a link, get to the parent page.
 */
export function goBackState([name, params]: BackState) {
  if (Authentication().getToken()) return AppHistory().goBack(-1, name, params)
  return router.stateService.go(name, params)
}
