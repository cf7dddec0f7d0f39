import { findChromium } from '../../e2e/chromium.ts'
import { isSimulatedHost } from '../../platform/hosts.ts'
import { demoSignIn } from '../../platform/records/people.ts'
import { startServer } from '../../platform/server.ts'
import { type } from './actions.ts'
import { openBrowser } from './devtools.ts'
import { emptyPage, openPhone, type Stored } from './phone.ts'
import type { Scene } from './scene.ts'

/**
 * Starts what all benchmark scenarios need: the built app, the local platform and a browser. The scenarios
 * run one after the other.
 */
export async function startBenchmark() {
  const server = await startServer({ app: 'dist/demo' })
  const browser = await openBrowser(findChromium(), [server.browserFlag])
  const { platform } = server
  let latency = 0
  let session: Stored | undefined

  // Simulate a slow network: delay requests before the platform gets them. As on a real network, this
  // includes the preflight requests for CORS.
  const { handle } = platform
  platform.handle = (request, response, next) => {
    if (request.url === emptyPage) {
      response.writeHead(200, { 'Content-Type': 'text/html' }).end('<!doctype html><p>Empty')
    } else if (latency && isSimulatedHost(request.headers.host)) {
      setTimeout(handle, latency, request, response, next)
    } else handle(request, response, next)
  }

  /** Signs in on a separate simulated phone, so that the phone of the scenario starts with empty caches. */
  async function signIn() {
    const phone = await openPhone(browser.send, 1, {})
    await phone.open('feed', '[type=password]')
    await phone.play(type('form input', demoSignIn.username))
    await phone.play(type('[type=password]', demoSignIn.password))
    await phone.show(`document.querySelector('form').requestSubmit()`, '#frame')
    const stored = await phone.play<Stored>('return { ...localStorage }')
    await phone.close()
    return stored
  }

  return {
    async run(scene: Scene) {
      const stored = scene.isMember ? (session ??= await signIn()) : {}
      platform.reset()
      latency = scene.latency ?? 0
      const open = () => openPhone(browser.send, scene.slowdown, stored)
      const phone = await open()
      return scene.measure({ phone, platform, openPhone: open }).finally(phone.close)
    },
    async close() {
      await browser.close()
      await server.close()
    },
  }
}
