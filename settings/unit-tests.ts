/** The setup and teardown of each unit test file. */
import { setImmediate as nextTurn } from 'node:timers/promises'
import { runInThisContext } from 'node:vm'
import { afterAll, vi } from 'vitest'

// Every web view has these globals, but jsdom lacks them, so take those of Node.js.
for (const name of ['crypto', 'CryptoKey', 'ReadableStream']) {
  const value: unknown = runInThisContext(name)
  Object.defineProperty(globalThis, name, { value, configurable: true, writable: true })
}

if (globalThis.document) navigator.sendBeacon = () => true

// The thread runs other test files afterwards. Let pending imports and callbacks finish while this file's
// document still exists.
afterAll(async () => {
  await vi.dynamicImportSettled()
  globalThis.document?.body.replaceChildren()
  await nextTurn()
  await vi.dynamicImportSettled()
})
