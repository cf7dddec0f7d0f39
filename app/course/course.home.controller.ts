import type { Article } from '@/_core/data/records/article'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'

/** The first page of a course. No user sees it, because its state redirects to the welcome screen. */
export function CourseHomeController(page?: Article) {
  useScreenTitle('HOME', () => scope.course?.content?.name ?? '')
  return { page }
}
