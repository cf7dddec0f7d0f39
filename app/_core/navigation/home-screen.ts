import { landingState } from '../config/app'
import { DATA_PRELOAD } from '../config/data-preload'
import { Authentication } from '../session/authentication'

/** What visitors see first: who the hub, or the course, is. */
export const welcomeScreen = DATA_PRELOAD.COURSE_APP
  ? 'app.course.introduction.welcome'
  : 'app.introduction.welcome'

/** Where the default state leads whoever uses the app. */
export const homeScreen = () => (Authentication().getToken() ? landingState() : welcomeScreen)
