import type { RawParams } from '@uirouter/core'
import { ref } from 'vue'
import { scope } from '@/_core/kernel/scope'
import { guardResult } from '@/_core/navigation/guard-result'
import { currentScreen } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { courseName } from '@/_core/tenant/names'
import { ModalService } from '@/_core/ui/modal-service'
import { enroll, leaveEnrolment } from './enroll'

const agreementDialog = () => import('./course-enroll.agreement.modal.mobile.vue')

/**
 * Enrols the user in a course, if necessary after they have agreed to its terms, and opens the home screen.
 */
export function CourseEnrollHomeController() {
  const course = scope.course!
  const disabledPages = guardResult<string[] | false>('legalDocuments')
  const hideEnrollContent = ref(false)
  useScreenTitle('ENROLL', () => courseName(course))

  if (!disabledPages) void enroll(course)
  // Open the dialog with the terms only once: it stays open when the screen below it is reloaded.
  else if (!ModalService().isOpen(agreementDialog)) void askForAgreement(disabledPages)

  async function askForAgreement(disabledPages: string[]) {
    // The dialog closes when the user leaves the course, because its terms concern only this course.
    const staysInCourse = ({ courseSlug }: RawParams) => courseSlug === course.slug
    const answer = ModalService().open<boolean>({
      name: 'enroll-policies',
      view: agreementDialog,
      data: { course, removeLinks: ['about', ...disabledPages] },
      closeByNavigation: (change) => !staysInCourse(change.params()),
      closeByEscape: false,
    })
    hideEnrollContent.value = true
    const isAgreed = await answer
    if (isAgreed) await enroll(course)
    else if (staysInCourse(currentScreen.value.params)) await leaveEnrolment()
  }

  return { hideEnrollContent, leave: () => leaveEnrolment() }
}
