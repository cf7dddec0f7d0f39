/** A name with its extension, which it may have already. */
export const fileName = (name: string, extension = '') =>
  name.toLowerCase().endsWith(extension.toLowerCase()) ? name : name + extension
