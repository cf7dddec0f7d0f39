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
    /** The build serves one course in place of the whole hub. */
    isCourseApp: boolean
    /** One object for the whole run: a later bootstrap writes into it. */
    hub?: Hub
    /** The country of the hub's address, in lower case. */
    country?: string
    availableLanguages?: AvailableLanguage[]
    languages?: LanguagesObj
    regions?: Region[]

    courses?: Course[]
    /** The hub has no course; its list holds a placeholder. */
    allCoursesAreDummy?: boolean
    /** The courses in which the user studies, or evaluates; all of them for an administrator. */
    scholarCourses?: Course[]
    evaluatorCourses?: Course[]

    /** The user's place in the hub; it goes with their session, as the courses do. */
    role?: Hub['role']
    permissions?: HubPermission[]
    /** Everybody is, unless the hub admits invited members only. */
    isApproved?: boolean
    isAdministrator?: boolean
    isEvaluator?: boolean

    hasPulsaroTenantIntegration?: boolean
    /**
     * Whether an address has led to a known tenant. Written by the start, and taken back when the hub
     * cannot be read for the next user.
     */
    doneBootstrap: boolean
    /** When the last bootstrap ended. */
    initializatedAt?: Date
  }
}

scope.isCourseApp = Boolean(DATA_PRELOAD.COURSE_APP)
