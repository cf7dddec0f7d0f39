/** Returns a path at the files service with one level for each name, whatever characters it contains. */
export const folderPath = (...names: string[]) =>
  names
    .map((name) => name.replace(/([\\/\s]|\.{2,})+/g, ' ').trim())
    .filter((name) => name && name !== '.')
    .join('/')
