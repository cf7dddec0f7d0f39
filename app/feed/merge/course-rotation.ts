import type { Course } from '@/_core/tenant/course'

/** Takes turns among the visible courses: after the last one it starts with the first again. */
export function createCourseRotation() {
  let visibleCourses: Course[] = []
  let currentIndex = 0
  /** The next course, which waits for its place in the feed. */
  let current: Course | undefined
  /** The ids of the courses that have been placed. */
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

    /** Returns the courses that were never placed. Those in `shown` keep their order, and new ones follow. */
    getNonListedCourses(shown: Course[]) {
      const place = (course: Course) =>
        shown.findIndex(({ id }) => id === course.id) + 1 || shown.length + 1
      return visibleCourses
        .filter(({ id }) => !listed.has(id))
        .sort((one, other) => place(one) - place(other))
    },
  }
}
