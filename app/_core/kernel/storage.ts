/**
 * Stores strings on the device, so that they survive a restart of the app. If the device's storage is full or
 * disabled, the values are kept in memory until the app closes.
 */
export const deviceStorage = createStorage(() => localStorage)

/** Stores strings until the page is closed. They survive a reload of the page. */
export const pageStorage = createStorage(() => sessionStorage)

/**
 * Creates a storage that never throws. `open` returns the browser's storage. It is a function because merely
 * accessing `localStorage` can throw an error.
 */
function createStorage(open: () => Storage) {
  const notTaken = new Map<string, string>()

  return {
    getItem(key: string): string | null {
      try {
        return notTaken.get(key) ?? open().getItem(key)
      } catch {
        return null
      }
    },
    setItem(key: string, value: string) {
      notTaken.delete(key)
      try {
        open().setItem(key, value)
      } catch {
        notTaken.set(key, value)
      }
    },
    removeItem(key: string) {
      notTaken.delete(key)
      try {
        open().removeItem(key)
      } catch {
        // Ignore the error: a storage that can't be opened contains nothing to remove.
      }
    },
  }
}
