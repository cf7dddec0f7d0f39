/** A name as it goes before its extension, which some titles repeat. */
export const withoutExtension = (name: string, extension = '') =>
  name.toLowerCase().endsWith(extension.toLowerCase())
    ? name.slice(0, name.length - extension.length)
    : name
