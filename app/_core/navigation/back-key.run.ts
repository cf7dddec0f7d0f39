import { APP, landingState } from '../config/app'
import { DATA_PRELOAD } from '../config/data-preload'
import { AppPlatform } from '../device/app-platform'
import { scope } from '../kernel/scope'
import { Popup } from '../ui/popup'
import { AppHistory } from './app-history'
import { currentScreen } from './router'

declare module '../kernel/scope' {
  interface SharedScope {
    /** Set by dialogs while they are open: the back key is theirs. */
    stopBackButtonAction?: boolean
  }
}

const welcomeScreen = DATA_PRELOAD.COURSE_APP
  ? 'app.course.introduction.welcome'
  : 'app.introduction.welcome'

/** What the phone's back key does where no screen or dialog has taken it over. */
export function runBackKey() {
  AppPlatform().registerBackButtonAction(() => {
    if (scope.stopBackButtonAction) return
    const { name } = currentScreen.value
    const isWelcome = name === welcomeScreen
    const isHome = isWelcome || name === landingState()
    if (isWelcome || (isHome && !AppHistory().hasWayBack())) void askToExit()
    AppHistory().goBack(-1, isHome ? undefined : APP.defaultState)
  }, 100)
}

const askToExit = () =>
  Popup()
    .confirm('EXIT APP?')
    .then(AppPlatform().exitApp, () => undefined)
