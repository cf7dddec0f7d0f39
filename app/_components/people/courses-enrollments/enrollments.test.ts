import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { HubsCourses, HubsParticipantsCourses } from '@/_core/data/cavora-v2'
import { HttpFailure } from '@/_core/http/request'
import { scope } from '@/_core/kernel/scope'
import { CoursesEnrollmentsController } from './courses-enrollments.controller'
import { readInvitableCourses } from './enrollments'

const course = (id: number) => ({ id, slug: `course-${id}` })
/** Creates an enrolment in a course. The course's id is a string here, as some services return it. */
const enrollment = (id: number) => ({ slug: `course-${id}`, course: { id: String(id) } })

const inPages = (...pages: object[][]) =>
  (async ({ page }: { page: number }) =>
    Object.assign([...pages[page]!], { isLast: page === pages.length - 1 })) as never

it('does not offer to invite a participant to a course in which they are enrolled, even if the enrolment is on a later page', async () => {
  Object.assign(scope, { hub: { slug: 'demo' } })
  vi.spyOn(HubsCourses, 'query').mockImplementation(inPages([1, 2].map(course), [3, 4].map(course)))
  vi.spyOn(HubsParticipantsCourses, 'query').mockImplementation(
    inPages([enrollment(1)], [enrollment(3)]),
  )
  expect(await readInvitableCourses({ id: 7 })).toEqual([2, 4].map(course))
})

it('offers no course for an invitation if the service refuses the enrolments of the participant', async () => {
  const failure = new HttpFailure('Forbidden', {} as never, 403)
  Object.assign(scope, { hub: { slug: 'demo' } })
  vi.spyOn(HubsCourses, 'query').mockImplementation(inPages([course(1)]))
  vi.spyOn(HubsParticipantsCourses, 'query').mockRejectedValue(failure)
  await expect(readInvitableCourses({ id: 7 })).rejects.toBe(failure)
})

it.each([
  ['HUB_PARTICIPANT', false],
  ['COURSE_PARTICIPANT', true],
])(
  'lets a manager with the permission %s invite a participant to a course: %s',
  (permission, mayInvite) => {
    Object.assign(scope, { courses: [course(1)], permissions: [permission] })
    const vm = effectScope().run(() => CoursesEnrollmentsController(() => ({ id: 7 })))!
    expect(vm.canInvite()).toBe(mayInvite)
  },
)
