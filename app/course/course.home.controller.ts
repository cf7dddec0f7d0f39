import type { Article } from '@/_core/data/records/article'
import { scope } from '@/_core/kernel/scope'
import { useScreenTitle } from '@/_core/navigation/screen-title'

/** The first page of a course. Its state leads on to the welcome screen before it can open. */
export function CourseHomeController(page?: Article) {
  useScreenTitle('HOME', () => scope.course?.content?.name ?? '')
  return { page }
}
