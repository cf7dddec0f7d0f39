import type { Fields } from '../../kernel/fields'
import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'

/** Whether people with a certain role have access to a hub or a course. */
export type RolePermission = Optional<{ id: Id; role: string; hasAccess: boolean }>

export type CourseReport = { topic: string } & Optional<{ exports: Fields[] }>

/** An email to learners, sent some `days` before the event that `type` names. */
export type CourseReminder = Optional<{ id: Id; type: string; days: number }>
