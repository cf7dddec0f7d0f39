import type { Course } from '@/_core/tenant/course'

/**
 * Chooses the course for each place in the feed that is reserved for courses. After the last visible course,
 * starts with the first again.
 */
export function createCourseRotation() {
  let visibleCourses: Course[] = []
  let currentIndex = 0
  /** The course that will be shown at the next free place for a course in the feed. */
  let current: Course | undefined
  /** The ids of the courses that already have a row in the feed. */
  const listed = new Set<number>()

  return {
    setVisible(courses: Course[]) {
      visibleCourses = courses
    },

    nextCourse() {
      if (current || visibleCourses.length === 0) return
      current = visibleCourses[currentIndex++]
      if (currentIndex >= visibleCourses.length) currentIndex = 0
    },

    take() {
      const course = current
      if (course) listed.add(course.id)
      current = undefined
      return course
    },

    /**
     * Returns the visible courses that have no row in the feed. Courses that are in `shown` keep their order,
     * and all others follow.
     */
    getNonListedCourses(shown: Course[]) {
      const place = (course: Course) =>
        shown.findIndex(({ id }) => id === course.id) + 1 || shown.length + 1
      return visibleCourses
        .filter(({ id }) => !listed.has(id))
        .sort((one, other) => place(one) - place(other))
    },
  }
}
