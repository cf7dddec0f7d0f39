/** The place of a file at the files service: one level for each name, whatever stands in it. */
export const folderPath = (...names: string[]) =>
  names
    .map((name) => name.replace(/([\\/\s]|\.{2,})+/g, ' ').trim())
    .filter((name) => name && name !== '.')
    .join('/')
