import type { RawParams } from '@uirouter/core'
import { ref } from 'vue'
import { scope } from '@/_core/kernel/scope'
import { entryData } from '@/_core/navigation/entry-data'
import { currentScreen } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { courseName } from '@/_core/tenant/names'
import { ModalService } from '@/_core/ui/modal-service'
import { enroll, leaveEnrolment } from './enroll'

const agreement = () => import('./course-enroll.agreement.modal.mobile.vue')

/** The way into a course: its terms, the enrolment itself, and on to the courses. */
export function CourseEnrollHomeController() {
  const course = scope.course!
  const switchedOff = entryData<string[] | false>('legalDocuments')
  const hideEnrollContent = ref(false)
  useScreenTitle('ENROLL', () => courseName(course))

  if (!switchedOff) void enroll(course)
  // It stays open while the screen starts anew beneath it.
  else if (!ModalService().isOpen(agreement)) void ask(switchedOff)

  async function ask(switchedOff: string[]) {
    // These are the terms of one course, and mean nothing anywhere else.
    const isOfCourse = ({ courseSlug }: RawParams) => courseSlug === course.slug
    const answer = ModalService().open<boolean>({
      name: 'enroll-policies',
      view: agreement,
      data: { course, removeLinks: ['about', ...switchedOff] },
      closeByNavigation: (change) => !isOfCourse(change.params()),
      closeByEscape: false,
    })
    hideEnrollContent.value = true
    const isAgreed = await answer
    if (isAgreed) await enroll(course)
    else if (isOfCourse(currentScreen.value.params)) await leaveEnrolment()
  }

  return { hideEnrollContent, leave: () => leaveEnrolment() }
}
