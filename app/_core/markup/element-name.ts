/** Prefixes an id or a name from markup, so that it cannot clash with one of the app. */
export const writtenName = (name: string) => `user-content-${name}`

/**
 * Returns the selector for an element that a page refers to. Only a plain "#id" or ".class" is
 * accepted, and anything else gives undefined: an attribute selector could find out the token in the
 * URL of an image.
 */
export function plainSelector(input: unknown): string | undefined {
  if (typeof input !== 'string' || !/^[#.][a-z_][\w-]*$/i.test(input)) return
  return input.startsWith('#') ? `#${writtenName(input.slice(1))}, ${input}` : input
}
