import { RejectType, type Transition } from '@uirouter/core'
import { APP } from '../config/app'
import { isOver } from '../navigation/follow-screens.run'
import { router, type ScreenState } from '../navigation/router'
import { AppLoading } from './app-loading'
import { AppScroll } from './app-scroll'
import { failureText } from './failure-text'
import { FeedbackNotifications } from './feedback-notifications/feedback-notifications'
import { SideMenus } from './side-menus'

/** They bring a head of their own. */
const screensWithoutBar = [
  APP.defaultState,
  'app.introduction.welcome',
  'app.course.introduction.welcome',
  'app.course.home',
  'app.course.calendar.list',
  'app.settings.home',
]

const canShowBar = (name: string) => !screensWithoutBar.includes(name)

/** Keeps what stands around the screens in step with them. */
export function runChrome() {
  /** A change can ask for it too, once and for all: `{ custom: { autoScroll: false } }`. */
  const withoutAutoScroll = new Set<string>()

  function canAutoScroll(change: Transition) {
    const { name, data } = change.to() as ScreenState
    if ([data?.autoScroll, change.options().custom.autoScroll].includes(false))
      withoutAutoScroll.add(name)
    return !withoutAutoScroll.has(name)
  }

  function updateChrome(change: Transition) {
    document.body.classList.toggle('is-header-less', !canShowBar(change.to().name!))
    // Views that stay, such as the frame of a course's steps.
    if (canAutoScroll(change)) AppScroll().scrollTop()
    freeScreen()
  }

  router.transitionService.onStart({}, coverScreen, { priority: 3000 })
  router.transitionService.onSuccess({}, updateChrome)
  router.transitionService.onError({}, (change) => {
    if (!isOver(change)) return
    freeScreen()
    const hasFailed = change.error().type === RejectType.ERROR
    if (hasFailed && change.from().name) FeedbackNotifications().error(failureText())
  })
}

function coverScreen(change: Transition) {
  const { name } = change.from()
  // Before the first screen the page itself says that it is busy, and so does a programme.
  if (name && !name.includes('app.programs.run')) AppLoading().show()
}

function freeScreen() {
  SideMenus().close()
  AppLoading().hide()
}
