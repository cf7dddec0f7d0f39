import { HubsCourses, HubsParticipantsCourses } from '@/_core/data/cavora-v2'
import type { HubCourse } from '@/_core/data/records/course-details'
import type { CourseEnrollment, HubParticipant } from '@/_core/data/records/participant'
import { scope } from '@/_core/kernel/scope'
import type { Page } from '@/_core/paged-list/page'
import { keysOf } from '../social-enrollments/memberships'

async function readAllPages<T extends { slug: string }>(read: (page: number) => Promise<Page<T>>) {
  const all = new Map<string, T>()
  for (let page = 0; ; page++) {
    const known = all.size
    const items = await read(page)
    for (const item of items) all.set(item.slug, item)
    // Some services answer the same whatever page is asked for.
    if (items.isLast !== false || all.size === known) return [...all.values()]
  }
}

export const readEnrollments = (participant: HubParticipant) =>
  readAllPages<CourseEnrollment>((page) =>
    HubsParticipantsCourses.query({ ...keysOf(participant), page }),
  )

/** The hub's courses in which the participant has no place yet. */
export async function readInvitableCourses(participant: HubParticipant) {
  const hubsSlug = scope.hub!.slug
  const [courses, enrollments] = await Promise.all([
    readAllPages<HubCourse>((page) => HubsCourses.query({ hubsSlug, page })),
    readEnrollments(participant),
  ])
  return courses.filter(({ id }) => !enrollments.some(({ course }) => course?.id === id))
}
