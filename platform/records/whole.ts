/**
 * A complete record: the named fields are always present, and nothing in them is null or missing. In the mood
 * 'sparse', fields are removed only from the responses.
 */
export type Whole<T, Names extends keyof T = keyof T> = Omit<T, Names> & Filled<Pick<T, Names>>

type Filled<T> = { [Name in keyof T]-?: Filled<NonNullable<T[Name]>> }
