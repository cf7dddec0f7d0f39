/** What becomes of an id or a name that a text gives one of its elements. */
export const writtenName = (name: string) => `user-content-${name}`

/**
 * The selector for an input that names an element: a plain "#id" or ".class", and nothing else. One
 * that asks for attributes could spell out the token in the address of a picture.
 */
export function plainSelector(input: unknown): string | undefined {
  if (typeof input !== 'string' || !/^[#.][a-z_][\w-]*$/i.test(input)) return
  return input.startsWith('#') ? `#${writtenName(input.slice(1))}, ${input}` : input
}
