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
  /** The fields of the shared scope that describe the tenant. They are set when the app loads it. */
  interface SharedScope {
    /** Whether the build serves one course instead of the whole hub. */
    isCourseApp: boolean
    /**
     * The hub that is shown. It is the same object as long as the app runs, because later responses only
     * update it.
     */
    hub?: Hub
    /** The country for which the hub is shown, as its URL names it: a code in lower case, such as "be". */
    country?: string
    availableLanguages?: AvailableLanguage[]
    languages?: LanguagesObj
    regions?: Region[]

    courses?: Course[]
    /** Whether the hub has no courses, so that `courses` contains only a placeholder. */
    allCoursesAreDummy?: boolean
    /**
     * The courses in which the user is a learner, and below those in which they are an evaluator. An
     * administrator of the hub counts as both in every course.
     */
    scholarCourses?: Course[]
    evaluatorCourses?: Course[]

    /** The user's role in the hub. Cleared when the session ends, like the courses. */
    role?: Hub['role']
    permissions?: HubPermission[]
    /**
     * Whether the user may take part in the hub. That is true for everybody, unless the hub admits invited
     * members only. Undefined until that is known.
     */
    isApproved?: boolean
    isAdministrator?: boolean
    isEvaluator?: boolean

    hasPulsaroTenantIntegration?: boolean
    /**
     * Whether the tenant of the current URL has been loaded. Set by `start.bootstrap.ts`, and reset if the
     * hub cannot be loaded for the next user.
     */
    doneBootstrap: boolean
    /** The time when the data of the tenant was last loaded. */
    initializatedAt?: Date
  }
}

scope.isCourseApp = Boolean(DATA_PRELOAD.COURSE_APP)
