/*
 * Loads the evaluators of the guarded course page by page and requests the first page at once.
 */
import { OC_CO_Evaluator } from '@/_core/data/cavora-v1'
import { guardResult } from '@/_core/navigation/guard-result'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { usePagedList } from '@/_core/paged-list/paged-list'
import type { Course } from '@/_core/tenant/course'
import { courseName } from '@/_core/tenant/names'

const limit = 20

export function CourseEvaluatorsListController() {
  const course = guardResult<Course>('ownCourse')
  useScreenTitle('EVALUATORS', () => courseName(course))

  async function loadEvaluators(page: number) {
    const found = await OC_CO_Evaluator.findAll(
      { courseId: course.id, limit, page },
      { bypassCache: true },
    )
    // The rows carry the total, so an empty page counts as 0 and ends the list.
    const total = found[0]?.total ?? 0
    // Copies the rows before adding `isLast`, which leaves the response unchanged. With a total of
    // 45, page 1 gives 20 + 20 = 40, so more follow; page 2 gives 40 + 5 = 45 and is the last.
    return Object.assign(total > 0 ? [...found] : [], {
      isLast: page * limit + found.length >= total,
    })
  }
  const evaluators = usePagedList(loadEvaluators)
  void evaluators.loadMore()

  return { evaluators }
}
