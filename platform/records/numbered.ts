import type { Id } from '../../app/_core/kernel/ids.ts'

/** A record with numeric ids. If `platform.isTerse` is set, the app gets some of them as texts. */
export type Numbered<T> = {
  [Name in keyof T]: [Id] extends [NonNullable<T[Name]>]
    ? number | Exclude<T[Name], Id>
    : NonNullable<T[Name]> extends object[]
      ? Numbered<NonNullable<T[Name]>[number]>[] | Exclude<T[Name], object>
      : T[Name]
}
