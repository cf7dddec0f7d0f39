/**
 * Measures cold starts of the built app on a slow phone: `npm run bench`. It reports and judges
 * nothing: look at it before and after a change that adds to the start.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { findChromium } from '../e2e/chromium.ts'
import { startServer } from '../platform/server.ts'
import { localDeployment } from '../settings/deployment.ts'
import { openBrowser } from './devtools.ts'

const runs = 9
const slowdown = 4
const screen = { width: 390, height: 844, deviceScaleFactor: 2, mobile: true }

interface Start {
  /** Until the largest text or picture of the first screen is drawn, in ms. */
  screen: number
  /** What long tasks took beyond 50 ms each, in ms. */
  blocking: number
  /** JavaScript loaded until then, in KB as sent. */
  script: number
  /** In MB, after the start. */
  memory: number
}

/** Runs in the page. */
const measure = `(async () => {
  const entries = (type) => new Promise((resolve) => {
    new PerformanceObserver((list) => resolve(list.getEntries())).observe({ type, buffered: true })
    setTimeout(resolve, 200, [])
  })
  const screen = (await entries('largest-contentful-paint')).at(-1)?.startTime
  const tasks = await entries('longtask')
  const scripts = performance.getEntriesByType('resource')
    .filter(({ name, responseEnd }) => name.endsWith('.js') && responseEnd <= screen)
  return {
    screen,
    blocking: tasks.reduce((sum, { duration }) => sum + duration - 50, 0),
    script: scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1000,
  }
})()`

const server = await startServer({ app: 'dist/demo' })
const browser = await openBrowser(findChromium(), [server.browserFlag])

/** One start with empty caches. */
async function start(): Promise<Start> {
  const { send } = browser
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
  await inPage('Emulation.setCPUThrottlingRate', { rate: slowdown })
  await inPage('Page.navigate', { url: localDeployment.CAVORA_CLIENT_HOST })
  await wait(3000)

  const { result } = await inPage<{ result: { value: Start } }>('Runtime.evaluate', {
    expression: measure,
    awaitPromise: true,
    returnByValue: true,
  })
  await inPage('HeapProfiler.collectGarbage')
  const { usedSize } = await inPage<{ usedSize: number }>('Runtime.getHeapUsage')
  await send('Target.disposeBrowserContext', { browserContextId })
  return { ...result.value, memory: usedSize / 1e6 }
}

const starts: Start[] = []
for (let run = 0; run < runs; run++) starts.push(await start())

const median = (of: keyof Start) =>
  starts.map((start) => start[of]).sort((a, b) => a - b)[Math.floor(runs / 2)]!

console.log(`Median of ${runs} cold starts, processor slowed down ${slowdown} times:
  first useful screen  ${median('screen').toFixed(0)} ms
  blocking time        ${median('blocking').toFixed(0)} ms
  JavaScript before it ${median('script').toFixed(0)} KB
  memory afterwards    ${median('memory').toFixed(1)} MB`)

await browser.close()
await server.close()
