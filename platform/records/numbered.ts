import type { Id } from '../../app/_core/kernel/ids.ts'

/**
 * Turns the type of a record into one in which all ids are numbers, as the platform stores them. In the app's
 * own types, an id can also be a text.
 */
export type Numbered<T> = {
  [Name in keyof T]: [Id] extends [NonNullable<T[Name]>]
    ? number | Exclude<T[Name], Id>
    : NonNullable<T[Name]> extends object[]
      ? Numbered<NonNullable<T[Name]>[number]>[] | Exclude<T[Name], object>
      : T[Name]
}
