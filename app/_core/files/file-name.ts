/** A name as it goes before its extension, which some titles repeat. */
export const withoutExtension = (name: string, extension = '') =>
  name.toLowerCase().endsWith(extension.toLowerCase())
    ? name.slice(0, name.length - extension.length)
    : name

/** How people read the name of a stored file: without the time that keeps it apart from others. */
export const fileName = (name: string, extension = '') =>
  withoutExtension(name.replace(/^\d{13}-/, ''), extension) + extension
