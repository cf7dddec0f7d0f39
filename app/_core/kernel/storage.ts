/**
 * Storage that survives a restart of the app. If the storage is full or the user has disabled it, values are
 * kept in memory until the app closes.
 */
export const deviceStorage = createStorage(() => localStorage)

/** Like `deviceStorage`, but lasts only until the page is closed. It survives a reload. */
export const pageStorage = createStorage(() => sessionStorage)

/** `open` is a function because browsers may throw as soon as `localStorage` is accessed. */
function createStorage(open: () => Storage) {
  const keptInMemory = new Map<string, string>()

  return {
    getItem(key: string): string | null {
      try {
        return keptInMemory.get(key) ?? open().getItem(key)
      } catch {
        return null
      }
    },
    setItem(key: string, value: string) {
      keptInMemory.delete(key)
      try {
        open().setItem(key, value)
      } catch {
        keptInMemory.set(key, value)
      }
    },
    removeItem(key: string) {
      keptInMemory.delete(key)
      try {
        open().removeItem(key)
      } catch {
        // A storage that cannot be opened contains nothing to remove.
      }
    },
  }
}
