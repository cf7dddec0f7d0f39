import { APP } from '../config/app'
import { AppPlatform } from '../device/app-platform'
import { AppHistory } from '../navigation/app-history'
import { homeScreen, welcomeScreen } from '../navigation/home-screen'
import { currentScreen } from '../navigation/router'
import { Popup } from './popup'

/** Handles the phone's back key unless a screen or dialog has taken it over. */
export function runBackKey() {
  AppPlatform().registerBackButtonAction(() => {
    const { name } = currentScreen.value
    const isHome = name === homeScreen()
    if (name === welcomeScreen || (isHome && !AppHistory().hasWayBack())) void askToExit()
    AppHistory().goBack(-1, isHome ? undefined : APP.defaultState)
  }, 100)
}

const askToExit = () =>
  Popup()
    .confirm('EXIT APP?')
    .then(AppPlatform().exitApp, () => undefined)
