/**
 * Sets a request header and removes characters that headers must not contain. The browser would throw an
 * error for them. They can occur in values that come from a URL, such as an invitation code.
 */
export const setHeader = (headers: Headers, name: string, value: string) =>
  headers.set(name, value.replace(/[^\t\x20-\x7e\x80-\xff]/g, ''))
