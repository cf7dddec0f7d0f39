/**
 * Makes the named fields of a record's type required, also within nested records. The platform stores only
 * complete records. If `platform.responseMode` is 'sparse', it removes optional fields from the responses.
 */
export type Whole<T, Names extends keyof T = keyof T> = Omit<T, Names> & Filled<Pick<T, Names>>

type Filled<T> = { [Name in keyof T]-?: Filled<NonNullable<T[Name]>> }
