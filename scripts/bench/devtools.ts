import { spawn } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createInterface } from 'node:readline'
import { WebSocket } from 'ws'

export type Send = <T>(method: string, params?: object, sessionId?: string) => Promise<T>

/**
 * Starts Chromium and controls it by the DevTools protocol. The browser tests' library is unsuitable here: it
 * observes every script of a page, which makes large bundles start 50% slower.
 */
export async function openBrowser(executable: string, flags: string[]) {
  const profile = mkdtempSync(join(tmpdir(), 'bench-'))
  const isRoot = process.getuid?.() === 0
  const browser = spawn(executable, [
    '--headless',
    '--remote-debugging-port=0',
    `--user-data-dir=${profile}`,
    '--no-first-run',
    '--disable-background-networking',
    '--disable-component-update',
    '--disable-sync',
    ...(isRoot ? ['--no-sandbox'] : []),
    ...flags,
  ])
  const { send, close } = await connect(await addressOf(browser.stderr))
  // Read and ignore the output of Chromium, which would otherwise block.
  browser.stdout.resume()
  browser.stderr.resume()
  return {
    send,
    async close() {
      const end = new Promise((resolve) => browser.once('exit', resolve))
      // Close the browser with a command, because this also ends its child processes. Otherwise they would
      // keep writing to the profile folder, which is deleted next.
      await send('Browser.close')
      close()
      await end
      rmSync(profile, { recursive: true, force: true, maxRetries: 20 })
    },
  }
}

const screen = { width: 390, height: 844, deviceScaleFactor: 2, mobile: true }

interface Evaluated<T> {
  result: { value: T }
  exceptionDetails?: { text: string; exception?: { description?: string } }
}

/**
 * Opens a browser page with a phone's size and empty caches. Its scripts run `slowdown` times slower than
 * normal.
 */
export async function openPage(send: Send, slowdown: number) {
  const { browserContextId } = await send<{ browserContextId: string }>(
    'Target.createBrowserContext',
  )
  const { targetId } = await send<{ targetId: string }>('Target.createTarget', {
    url: 'about:blank',
    browserContextId,
  })
  const { sessionId } = await send<{ sessionId: string }>('Target.attachToTarget', {
    targetId,
    flatten: true,
  })
  const inPage = <T>(method: string, params = {}) => send<T>(method, params, sessionId)
  await inPage('Emulation.setDeviceMetricsOverride', screen)
  const slowDown = (rate: number) => inPage('Emulation.setCPUThrottlingRate', { rate })
  await slowDown(slowdown)

  return {
    inPage,
    slowDown,
    async run<T>(expression: string) {
      const options = { expression, awaitPromise: true, returnByValue: true }
      const { result, exceptionDetails } = await inPage<Evaluated<T>>('Runtime.evaluate', options)
      if (exceptionDetails) {
        throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text)
      }
      return result.value
    },
    close: () => send('Target.disposeBrowserContext', { browserContextId }),
  }
}

async function addressOf(output: NodeJS.ReadableStream) {
  for await (const line of createInterface(output)) {
    const address = /ws:\/\/\S+/.exec(line)?.[0]
    if (address) return address
  }
  throw new Error('Chromium did not start')
}

/**
 * The time in ms after which a command to the browser fails if there is no response. It is longer than the
 * timeout of the scripts in the page, because their error says what they have waited for.
 */
const commandTimeout = 90_000

async function connect(address: string) {
  const socket = new WebSocket(address)
  const answers = new Map<number, { resolve(value: never): void; reject(error: Error): void }>()
  await new Promise((resolve, reject) => socket.once('open', resolve).once('error', reject))

  socket.on('message', (text) => {
    const { id, result, error } = JSON.parse(String(text))
    if (error) answers.get(id)?.reject(new Error(error.message))
    else answers.get(id)?.resolve(result as never)
    answers.delete(id)
  })

  let lastId = 0
  const send: Send = (method, params = {}, sessionId) =>
    new Promise((resolve, reject) => {
      const fail = () => reject(new Error(`No answer to ${method} ${JSON.stringify(params)}`))
      setTimeout(fail, commandTimeout).unref()
      answers.set(++lastId, { resolve, reject })
      socket.send(JSON.stringify({ id: lastId, method, params, sessionId }))
    })
  return { send, close: () => socket.close() }
}
