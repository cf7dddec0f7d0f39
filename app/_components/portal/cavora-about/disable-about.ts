import { scope } from '@/_core/kernel/scope'
import type { Course } from '@/_core/tenant/course'

declare module '@/_core/kernel/scope' {
  interface SharedScope {
    /** The slug of the course passed to the newest about widget. While set, all about widgets are empty. */
    disableAbout?: string
  }
}

export const disableAboutFor = (course?: Course) => (scope.disableAbout = course?.slug)
