/** Copies a request body, because the caller may change the original before the request is sent. */
export const requestBody = (value: object, without: string[] = []) =>
  JSON.parse(JSON.stringify(value, (name, field) => (without.includes(name) ? undefined : field)))
