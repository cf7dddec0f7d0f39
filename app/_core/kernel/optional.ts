/** A value that a service may leave out or send as null. */
export type Maybe<T> = T | null | undefined

/**
 * The fields of a record that a service may leave out or send as null. Every
 * field belongs here, except those that a screen cannot do without.
 *
 *     type HubTag = { slug: string } & Optional<{ name: string }>
 *
 * Read these fields with `??` and `?.`. The default values of parameters, props and destructuring don't
 * replace null, and the compiler doesn't warn when a template string or `String()` writes "null".
 */
export type Optional<Fields> = { [Name in keyof Fields]?: Fields[Name] | null }
