import type { Fields } from '../../kernel/fields'
import type { Id } from '../../kernel/ids'
import type { Optional } from '../../kernel/optional'

/** Whether the holders of a role may enter. */
export type RolePermission = Optional<{ id: Id; role: string; hasAccess: boolean }>

export type CourseReport = { topic: string } & Optional<{ exports: Fields[] }>

/** A mail to learners, some days before what `type` names. */
export type CourseReminder = Optional<{ id: Id; type: string; days: number }>
