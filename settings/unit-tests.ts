/** The setup and teardown for each file of unit tests. */
import { setImmediate as nextTurn } from 'node:timers/promises'
import { runInThisContext } from 'node:vm'
import { afterAll, vi } from 'vitest'

// Add globals that every web view has but jsdom lacks. They come from Node.js.
for (const name of ['crypto', 'CryptoKey', 'ReadableStream']) {
  const value: unknown = runInThisContext(name)
  Object.defineProperty(globalThis, name, { value, configurable: true, writable: true })
}

if (globalThis.document) navigator.sendBeacon = () => true

// Let pending imports and callbacks finish while the document of this test file still exists. Afterwards, the
// same thread runs other test files.
afterAll(async () => {
  await vi.dynamicImportSettled()
  globalThis.document?.body.replaceChildren()
  await nextTurn()
  await vi.dynamicImportSettled()
})
