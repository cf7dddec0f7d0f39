import type { Course } from './course'
import type { Hub } from './hub'

/* What a hub and its courses are called. One that tells no name goes by its slug. */

export const hubName = ({ content, legalName, slug }: Hub) => content?.name || legalName || slug

/** The short one, for bars and menus. */
export const courseName = ({ content, slug }: Course) => content?.name || content?.title || slug

/** The long one, for headings. */
export const courseTitle = (course: Course) => course.content?.title || courseName(course)
