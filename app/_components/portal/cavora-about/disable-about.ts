import { scope } from '@/_core/kernel/scope'
import type { Course } from '@/_core/tenant/course'

declare module '@/_core/kernel/scope' {
  interface SharedScope {
    /** The course that the last of the about widgets saw at its start: then none of them shows. */
    disableAbout?: string
  }
}

export const disableAboutFor = (course?: Course) => (scope.disableAbout = course?.slug)
