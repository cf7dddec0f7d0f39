/**
 * Returns the path of a folder at the files service, with one level for each name. Removes slashes and ".."
 * from the names, because they would change the path.
 */
export const folderPath = (...names: string[]) =>
  names
    .map((name) => name.replace(/([\\/\s]|\.{2,})+/g, ' ').trim())
    .filter((name) => name && name !== '.')
    .join('/')
