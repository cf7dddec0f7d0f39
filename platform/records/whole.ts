/**
 * A record of the app as the platform keeps it: nothing in it is null, and the named fields are always
 * there, with all that they hold. Answers get their gaps on the way out, in the sparse mood.
 */
export type Whole<T, Names extends keyof T = keyof T> = Omit<T, Names> & Filled<Pick<T, Names>>

type Filled<T> = { [Name in keyof T]-?: Filled<NonNullable<T[Name]>> }
