/**
 * Sets a header, without the characters that are invalid in headers. The value may come from a URL that
 * somebody has edited, such as an invitation code.
 */
export const setHeader = (headers: Headers, name: string, value: string) =>
  headers.set(name, value.replace(/[^\t\x20-\x7e\x80-\xff]/g, ''))
