import { APP } from '../config/app'
import { DATA_PRELOAD } from '../config/data-preload'
import type { Settings } from './settings'

const landings = { FEED: 'app.feed.list', DASHBOARD: 'app.dashboard.home' }

/** Decides on which screen members land, and stores it in `APP` and in the hub's settings. */
export function decideLandingState(settings: Settings) {
  const isDashboard = DATA_PRELOAD.COURSE_APP || settings.defaultLoggedState === 'DASHBOARD'
  const name = isDashboard && APP.platform !== APP.platforms.web ? 'DASHBOARD' : 'FEED'
  settings.defaultLoggedState = name
  Object.assign(APP, { defaultLoggedState: landings[name], defaultLoggedStateName: name })
}

/** Whether the hub's settings are known. The landing state is always set together with them. */
export const areHubSettingsKnown = () => Boolean(APP.defaultLoggedStateName)
