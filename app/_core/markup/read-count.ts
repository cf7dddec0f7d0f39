/** Reads a count from an attribute of a page. Returns `usual` unless the attribute is a positive integer. */
export function readCount(input: unknown, usual: number) {
  const count = typeof input === 'string' ? Number(input) : input
  return typeof count === 'number' && Number.isInteger(count) && count > 0 ? count : usual
}
