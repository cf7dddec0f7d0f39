import { listen } from '@/_core/kernel/events'
import { scope } from '@/_core/kernel/scope'
import { afterChange } from '@/_core/navigation/after-change'
import { Classroom } from './classroom'

/** Stands around the steps of a course, and ends when the access to the course does. */
export function CourseClassroomController() {
  listen('countdown:expired', ({ label }) => {
    if (label !== scope.course?.slug) return
    void afterChange(() => Classroom().fallback({ data: { error: 'COURSE_HAS_EXPIRED' } }))
  })
}
