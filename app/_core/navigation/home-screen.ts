import { landingState } from '../config/app'
import { DATA_PRELOAD } from '../config/data-preload'
import { Authentication } from '../session/authentication'

/** The first screen for visitors. It introduces the hub, or the course in the app of one course. */
export const welcomeScreen = DATA_PRELOAD.COURSE_APP
  ? 'app.course.introduction.welcome'
  : 'app.introduction.welcome'

/**
 * Returns the home screen of the current user: the landing screen for members, and the welcome screen for
 * visitors.
 */
export const homeScreen = () => (Authentication().getToken() ? landingState() : welcomeScreen)
