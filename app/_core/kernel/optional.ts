/** The type of a value that a service may leave out or send as null. */
export type Maybe<T> = T | null | undefined

/**
 * Marks fields of a record that a service may leave out or send as null. Use it for all fields except those
 * without which the record can't be shown, such as its id:
 *
 *     type HubTag = { slug: string } & Optional<{ name: string }>
 *
 * Read these fields with `??` and `?.`. The default values of parameters, props and destructuring don't
 * replace null, and the compiler doesn't warn when a template string or `String()` writes "null".
 */
export type Optional<Fields> = { [Name in keyof Fields]?: Fields[Name] | null }
