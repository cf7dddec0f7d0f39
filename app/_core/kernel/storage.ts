/**
 * What the device keeps for the next run. Where its storage is full, or the user forbids it, a value
 * lasts until the app ends.
 */
export const deviceStorage = createStorage(() => localStorage)

/** The same for as long as the page is open, also when it is loaded anew. */
export const pageStorage = createStorage(() => sessionStorage)

/** `open` may fail as well: browsers throw where the name alone is read. */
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
        // There is nothing in a storage that cannot be opened.
      }
    },
  }
}
