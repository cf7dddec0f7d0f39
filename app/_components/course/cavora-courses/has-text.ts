/** Whether a text stands in a record, at any depth and in whichever case. */
export function hasText(value: unknown, text: string): boolean {
  if (value instanceof Object) return Object.values(value).some((part) => hasText(part, text))
  return String(value ?? '')
    .toLowerCase()
    .includes(text.toLowerCase())
}
