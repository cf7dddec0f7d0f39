import { onScopeDispose } from 'vue'
import { ENVIRONMENT } from '@/_core/config/environment'
import type { OpenStep } from '@/_core/data/records/open-step'
import { announce } from '@/_core/kernel/events'
import { scope } from '@/_core/kernel/scope'
import { guardResult } from '@/_core/navigation/guard-result'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { courseName } from '@/_core/tenant/names'
import { Classroom } from './classroom'
import { APP_COURSES_CLASSROOM } from './course-classroom-constants'

/** Shows a step of a course. The markup that hubs write in their steps can use all returned fields. */
export function CourseClassroomReadController() {
  const classroom = Classroom()
  const course = classroom.course!
  const step = guardResult<OpenStep>('step')
  classroom.show(step)
  scope.auxiliaryTab = 'STEPS'
  onScopeDispose(() => announce(APP_COURSES_CLASSROOM.events.exitStep))
  useScreenTitle(() => courseName(course))

  const { filesV1 } = ENVIRONMENT.api
  // The placeholder for the session's token, which hubs append to the URLs of stored files in their markup.
  // The app adds the token itself, so that the markup never sees it.
  const fileToken = '?access_token='
  return {
    classroom,
    course,
    step,
    currentStep: step,
    filesApi: filesV1,
    fileUrl: filesV1,
    fileToken,
  }
}
