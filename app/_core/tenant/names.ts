import type { Course } from './course'
import type { Hub } from './hub'

/* The names of a hub and its courses. The slug is used if there is no name. */

export const hubName = ({ content, legalName, slug }: Hub) => content?.name || legalName || slug

/** Returns the short name of a course, for title bars and menus. */
export const courseName = ({ content, slug }: Course) => content?.name || content?.title || slug

/** Returns the long name of a course, for headings. */
export const courseTitle = (course: Course) => course.content?.title || courseName(course)
