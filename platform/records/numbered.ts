import type { Id } from '../../app/_core/kernel/ids.ts'

/** A record whose ids are numbers, as the demo hub counts. What the app gets to see is up to the mood. */
export type Numbered<T> = {
  [Name in keyof T]: [Id] extends [NonNullable<T[Name]>]
    ? number | Exclude<T[Name], Id>
    : NonNullable<T[Name]> extends object[]
      ? Numbered<NonNullable<T[Name]>[number]>[] | Exclude<T[Name], object>
      : T[Name]
}
