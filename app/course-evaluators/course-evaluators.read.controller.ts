/*
 * Prepares one evaluator's profile for display. The guards have already loaded the evaluator and
 * the course, so nothing is requested here.
 */
import type { CourseEvaluator } from '@/_core/data/records/course-details'
import { guardResult } from '@/_core/navigation/guard-result'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import type { Course } from '@/_core/tenant/course'
import { courseName } from '@/_core/tenant/names'

export function CourseEvaluatorsReadController() {
  const evaluator = guardResult<CourseEvaluator>('evaluator')
  const course = guardResult<Course>('ownCourse')
  // The profile can be missing, hence the optional access below: the title is then empty and no
  // section remains.
  const { profile } = evaluator
  useScreenTitle(
    () => profile?.name ?? '',
    () => courseName(course),
  )

  // Brings the different record types to plain lines under a title. The filter drops sections
  // whose lines are missing or empty, so no title stands alone.
  const sections = [
    { title: 'SPECIALTIES', lines: profile?.specialties?.map(({ specialty }) => specialty) },
    { title: 'LICENSES', lines: profile?.licenses?.map(({ number }) => number) },
    { title: 'EDUCATION', lines: profile?.education?.map(({ value }) => value) },
    { title: 'WORKS', lines: profile?.works?.map(({ value }) => value) },
    { title: 'ADDRESS_AND_CONTACT', lines: profile?.contacts?.map(({ value }) => value) },
  ].filter(({ lines }) => lines?.length)

  return { evaluator, sections }
}
