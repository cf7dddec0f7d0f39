/** Prefixes an id or a name from markup, so that it cannot clash with one of the app. */
export const prefixName = (name: string) => `user-content-${name}`

/**
 * Returns the selector for an element that a page refers to. Returns undefined unless the input is a
 * plain "#id" or ".class". Other selectors are unsafe: they could find out the session's token, which is
 * part of the URLs of images.
 */
export function plainSelector(input: unknown): string | undefined {
  if (typeof input !== 'string' || !/^[#.][a-z_][\w-]*$/i.test(input)) return
  return input.startsWith('#') ? `#${prefixName(input.slice(1))}, ${input}` : input
}
