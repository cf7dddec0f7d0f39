/** Around each file of unit tests. */
import { setImmediate as nextTurn } from 'node:timers/promises'
import { runInThisContext } from 'node:vm'
import { afterAll, vi } from 'vitest'

// What every web view has and jsdom lacks is lent by Node.js.
for (const name of ['crypto', 'CryptoKey', 'ReadableStream']) {
  const value: unknown = runInThisContext(name)
  Object.defineProperty(globalThis, name, { value, configurable: true, writable: true })
}

if (globalThis.document) navigator.sendBeacon = () => true

// The thread goes on with another file: what is still under way ends while it has its document.
afterAll(async () => {
  await vi.dynamicImportSettled()
  globalThis.document?.body.replaceChildren()
  await nextTurn()
  await vi.dynamicImportSettled()
})
