/**
 * Storage that survives a restart of the app. If the storage is full or the user has disabled it, values are
 * kept in memory until the app closes.
 */
export const deviceStorage = createStorage(() => localStorage)

/** Like `deviceStorage`, but lasts only until the page is closed. It survives a reload. */
export const pageStorage = createStorage(() => sessionStorage)

/**
 * Creates a storage that keeps values in memory if the browser's own storage fails. `open` returns the
 * browser's storage. It is a function because the mere access to `localStorage` may throw.
 */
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
        // Ignore the error: if the browser does not let the app open the storage, there is no stored value to
        // remove.
      }
    },
  }
}
