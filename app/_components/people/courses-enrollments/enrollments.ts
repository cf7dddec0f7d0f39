import { HubsCourses, HubsParticipantsCourses } from '@/_core/data/cavora-v2'
import type { HubCourse } from '@/_core/data/records/course-details'
import type { CourseEnrollment, HubParticipant } from '@/_core/data/records/participant'
import { isSameId } from '@/_core/kernel/ids'
import { scope } from '@/_core/kernel/scope'
import { readAllPages } from '@/_core/paged-list/all-pages'
import { participantParams } from '../social-enrollments/memberships'

const slugOf = ({ slug }: { slug: string }) => slug

export const readEnrollments = (participant: HubParticipant) =>
  readAllPages<CourseEnrollment>(
    (page) => HubsParticipantsCourses.query({ ...participantParams(participant), page }),
    slugOf,
  )

/** Returns the courses of the hub in which the participant is not enrolled. */
export async function readInvitableCourses(participant: HubParticipant) {
  const hubsSlug = scope.hub!.slug
  const [courses, enrollments] = await Promise.all([
    readAllPages<HubCourse>((page) => HubsCourses.query({ hubsSlug, page }), slugOf),
    readEnrollments(participant),
  ])
  return courses.filter(({ id }) => !enrollments.some(({ course }) => isSameId(course?.id, id)))
}
