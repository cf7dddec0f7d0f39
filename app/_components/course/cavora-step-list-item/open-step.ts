import type { CourseStep } from '@/_core/data/records/course-step'
import { scope } from '@/_core/kernel/scope'
import { currentScreen, router } from '@/_core/navigation/router'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'
import { SideMenus } from '@/_core/ui/side-menus'
import { isClosed } from './step-signs'

/** Opens a step that was tapped in a list. Visitors sign up first, and come to it then. */
export function openStep(step: CourseStep) {
  const screen = 'app.course.classroom.read'
  if (scope.isLogged && isClosed(step)) {
    return FeedbackNotifications().info('YOU_HAVE_NOT_UNLOCKED_THIS_STEP')
  }
  SideMenus().close()
  if (!scope.isLogged) {
    return scope.signUp(screen, { ...currentScreen.value.params, stepId: step.id })
  }
  return router.stateService.go(screen, { stepId: step.id })
}
