/** A copy to send, since the caller may go on writing before the request leaves. */
export const requestBody = (value: object, without: string[] = []) =>
  JSON.parse(JSON.stringify(value, (name, field) => (without.includes(name) ? undefined : field)))
