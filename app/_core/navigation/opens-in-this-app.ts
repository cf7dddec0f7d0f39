import type { RawParams } from '@uirouter/core'
import { DATA_PRELOAD } from '../config/data-preload'
import { inCourse, isHubState, isOutsideHub } from './hub-states'
import { hasScreen } from './router'

/**
 * Whether a link, tab or tile can open the screen in this build. The app of one course rejects other courses,
 * and the hub's screens that have no counterpart in a course.
 */
export function opensInThisApp(screen: string, params?: RawParams) {
  if (!hasScreen(screen)) return false
  if (!DATA_PRELOAD.COURSE_APP || isOutsideHub(screen)) return true
  if (isHubState(screen)) return hasScreen(inCourse(screen))
  return !params?.courseSlug || params.courseSlug === DATA_PRELOAD.courseSlug
}
