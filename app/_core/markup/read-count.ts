/** A number of things, as a page has written it; the usual one where that is none, or "many". */
export function readCount(input: unknown, usual: number) {
  const count = typeof input === 'string' ? Number(input) : input
  return typeof count === 'number' && Number.isInteger(count) && count > 0 ? count : usual
}
