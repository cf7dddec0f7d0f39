import type { Course } from '@/_core/tenant/course'

/** The visible courses take turns among the rows, and begin again when all have had theirs. */
export function createCourseRotation() {
  let visibleCourses: Course[] = []
  let currentIndex = 0
  /** It waits for its place. */
  let current: Course | undefined
  /** The ids of those that have been placed. */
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

    /** Those that were never placed. One that became visible late comes after those that are `shown`. */
    getNonListedCourses(shown: Course[]) {
      const place = (course: Course) =>
        shown.findIndex(({ id }) => id === course.id) + 1 || shown.length + 1
      return visibleCourses
        .filter(({ id }) => !listed.has(id))
        .sort((one, other) => place(one) - place(other))
    },
  }
}
