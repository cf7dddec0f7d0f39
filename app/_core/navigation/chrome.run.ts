import { APP } from '../config/app'
import { AppLoading } from '../ui/app-loading'
import { AppScroll } from '../ui/app-scroll'
import { SideMenus } from '../ui/side-menus'
import { isOver } from './follow-screens.run'
import { router, type ScreenState } from './router'

/** They bring a head of their own. */
const screensWithoutBar = [
  APP.defaultState,
  'app.introduction.welcome',
  'app.course.introduction.welcome',
  'app.course.home',
  'app.course.calendar.list',
  'app.settings.home',
]

/** Keeps what stands around the screens in step with them. */
export function runChrome() {
  router.transitionService.onSuccess({}, (change) => {
    const { name, data } = change.to() as ScreenState
    document.body.classList.toggle('is-header-less', screensWithoutBar.includes(name))
    // Views that stay, such as the frame of a course's steps.
    if (data?.autoScroll !== false) AppScroll().scrollTop()
    freeScreen()
  })
  router.transitionService.onError({}, (change) => {
    if (isOver(change)) freeScreen()
  })
}

function freeScreen() {
  SideMenus().close()
  AppLoading().hide()
}
