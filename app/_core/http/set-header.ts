/** A code that somebody has put into an address can hold signs that no header can carry: they are left out. */
export const setHeader = (headers: Headers, name: string, value: string) =>
  headers.set(name, value.replace(/[^\t\x20-\x7e\x80-\xff]/g, ''))
