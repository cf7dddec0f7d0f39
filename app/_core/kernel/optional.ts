/** What a service may leave out, or send as null. */
export type Maybe<T> = T | null | undefined

/**
 * The half of a record that a service may leave out or send as null: all but what the screen is
 * meaningless without.
 *
 *     type HubTag = { slug: string } & Optional<{ name: string }>
 *
 * Read it with `??` and `?.`: the default of a parameter, a prop or a destructuring lets null pass, and
 * a template string or `String()` writes "null" without a word from the compiler.
 */
export type Optional<Fields> = { [Name in keyof Fields]?: Fields[Name] | null }
