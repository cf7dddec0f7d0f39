import { ENVIRONMENT } from '@/_core/config/environment'
import type { CourseEvaluator } from '@/_core/data/records/course-details'
import { http } from '@/_core/http/client'
import { aList, within } from '@/_core/http/expectations'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { tenantHeaders } from '@/_core/http/tenant-headers'
import { isSameId } from '@/_core/kernel/ids'

export const maxEvaluators = 4

/** Returns the first few evaluators of a course, or none if the request fails. */
export async function readFirstEvaluators(courseId: number | string, toIgnore?: number | string) {
  const address = `${ENVIRONMENT.api.cavoraV1}/course/${encodeURIComponent(courseId)}/evaluator`
  const answer = await http
    .request({
      url: address,
      // Request one evaluator more than the widget shows, because the response may contain the one that it
      // must leave out (`toIgnore`).
      params: { limit: maxEvaluators + 1 },
      headers: { ...tenantHeaders },
      expects: within('evaluators', aList<CourseEvaluator>('id')),
    })
    .catch(reportUnexpected)
  return (answer?.data ?? []).filter(({ id }) => !isSameId(id, toIgnore)).slice(0, maxEvaluators)
}
