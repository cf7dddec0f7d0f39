import type { Fields } from '../../kernel/fields'
import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'

/** Whether people with a certain role have access to a hub or a course. */
export type RolePermission = Optional<{ id: Id; role: string; hasAccess: boolean }>

export type CourseReport = { topic: string } & Optional<{ exports: Fields[] }>

/**
 * A reminder that learners get by email. `type` names an event, such as the end of the time for the course,
 * and `days` is the number of days before it.
 */
export type CourseReminder = Optional<{ id: Id; type: string; days: number }>
