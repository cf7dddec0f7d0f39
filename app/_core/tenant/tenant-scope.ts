import { DATA_PRELOAD } from '../config/data-preload'
import type { Id } from '../kernel/ids'
import type { Optional } from '../kernel/optional'
import { scope } from '../kernel/scope'
import type { Course } from './course'
import type { Hub, HubPermission } from './hub'
import type { LanguagesObj } from './language-names'

/** A language that the hub offers: a tag such as "en". */
export interface AvailableLanguage {
  value: string
}

export type Region = {
  id: Id
} & Optional<{
  name: string
}>

declare module '../kernel/scope' {
  /** The tenant, written by the tenant bootstrap. */
  interface SharedScope {
    /** Whether the build serves one course instead of the whole hub. */
    isCourseApp: boolean
    /** The same object during the whole run: a later bootstrap updates it. */
    hub?: Hub
    /** The country in the hub's URL, in lower case. */
    country?: string
    availableLanguages?: AvailableLanguage[]
    languages?: LanguagesObj
    regions?: Region[]

    courses?: Course[]
    /** The hub has no courses, and `courses` holds a placeholder. */
    allCoursesAreDummy?: boolean
    /** The courses in which the user studies, or evaluates; all of them for an administrator. */
    scholarCourses?: Course[]
    evaluatorCourses?: Course[]

    /** The user's role in the hub. Cleared when the session ends, like the courses. */
    role?: Hub['role']
    permissions?: HubPermission[]
    /** True for everybody, unless the hub admits invited members only. */
    isApproved?: boolean
    isAdministrator?: boolean
    isEvaluator?: boolean

    hasPulsaroTenantIntegration?: boolean
    /**
     * Whether the tenant of the current URL has been loaded. Set by the start, and reset if the hub cannot be
     * loaded for the next user.
     */
    doneBootstrap: boolean
    /** When the last bootstrap ended. */
    initializatedAt?: Date
  }
}

scope.isCourseApp = Boolean(DATA_PRELOAD.COURSE_APP)
