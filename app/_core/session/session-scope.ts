import type { RawParams } from '@uirouter/core'
import { scope } from '../kernel/scope'
import type { UserProfile } from '../profile/profile'
import type { Course } from '../tenant/course'

declare module '../kernel/scope' {
  /** The session and the ways into it and out of it. */
  interface SharedScope {
    isLogged: boolean
    accessToken?: string
    /** Known once the profile has been read. */
    user?: UserProfile

    /** Opens the log-in screen, and the named screen after it; without a name the landing screen. */
    logIn(name?: string, params?: RawParams): void
    signUp(name?: string, params?: RawParams): void
    /** Leads to the log-in screen, or with `false` to the first screen of a visitor. */
    logOut(isLoginRequired?: boolean): void
  }
}

/** What a course tells of its visitor. */
const stranger = {
  scholar: false,
  evaluator: false,
  administrator: false,
  invitationDate: undefined,
  expirationDate: undefined,
  hasRequestedTimeExtension: undefined,
  lastTimeExtensionRequest: undefined,
} satisfies Partial<Course>

/** Whoever comes next on this device finds nothing of the user who leaves. */
export function forgetUser() {
  const { hub, courses = [] } = scope
  for (const course of courses) Object.assign(course, stranger)
  Object.assign(scope, {
    isLogged: false,
    accessToken: undefined,
    user: undefined,
    role: undefined,
    permissions: undefined,
    scholarCourses: [],
    evaluatorCourses: [],
    isAdministrator: false,
    isEvaluator: false,
    isApproved: !hub?.settings?.inviteOnly,
  } satisfies Partial<typeof scope>)
  if (!hub) return
  for (const field of ['role', 'permissions', 'approved', 'administrator', 'evaluator'] as const) {
    delete hub[field]
  }
}
