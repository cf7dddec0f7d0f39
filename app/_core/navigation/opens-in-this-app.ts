import type { RawParams } from '@uirouter/core'
import { DATA_PRELOAD } from '../config/data-preload'
import { inCourse, isHubState, standsApart } from './hub-states'
import { hasScreen } from './router'

/**
 * Whether a link, tab or tile would lead there. The app of one course turns away the other courses, and
 * those screens of the hub that a course has no form of.
 */
export function opensInThisApp(screen: string, params?: RawParams) {
  if (!hasScreen(screen)) return false
  if (!DATA_PRELOAD.COURSE_APP || standsApart(screen)) return true
  if (isHubState(screen)) return hasScreen(inCourse(screen))
  return !params?.courseSlug || params.courseSlug === DATA_PRELOAD.courseSlug
}
