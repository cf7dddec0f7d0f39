/**
 * Measures cold starts of the built app on a slow phone, and how soon a long page of a hub stands:
 * `npm run bench`. It reports and judges nothing: look at it before and after a change that adds to
 * either.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { findChromium } from '../e2e/chromium.ts'
import { startServer } from '../platform/server.ts'
import { localDeployment } from '../settings/deployment.ts'
import { openBrowser, openPhone } from './devtools.ts'
import { measureLongPage } from './long-page.ts'

const runs = 9
const slowdown = 4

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

async function start(): Promise<Start> {
  const { inPage, run, close } = await openPhone(browser.send, { slowdown })
  await inPage('Page.navigate', { url: localDeployment.CAVORA_CLIENT_HOST })
  await wait(3000)

  const start = await run<Start>(measure)
  await inPage('HeapProfiler.collectGarbage')
  const { usedSize } = await inPage<{ usedSize: number }>('Runtime.getHeapUsage')
  await close()
  return { ...start, memory: usedSize / 1e6 }
}

const starts: Start[] = []
for (let run = 0; run < runs; run++) starts.push(await start())

const middle = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(runs / 2)]!
const median = (of: keyof Start) => middle(starts.map((start) => start[of]))

console.log(`Median of ${runs} cold starts, processor slowed down ${slowdown} times:
  first useful screen  ${median('screen').toFixed(0)} ms
  blocking time        ${median('blocking').toFixed(0)} ms
  JavaScript before it ${median('script').toFixed(0)} KB
  memory afterwards    ${median('memory').toFixed(1)} MB`)

const pages: Awaited<ReturnType<typeof measureLongPage>>[] = []
for (let run = 0; run < runs; run++)
  pages.push(await measureLongPage(browser.send, server.platform))

console.log(`
Median of ${runs} long pages, ${pages[0]!.size} KB with ${pages[0]!.widgets} widgets, at full speed:
  from the answer to the screen  ${middle(pages.map(({ first }) => first)).toFixed(0)} ms
  when it is entered again       ${middle(pages.map(({ again }) => again)).toFixed(0)} ms
  to its end                     ${middle(pages.map(({ whole }) => whole)).toFixed(0)} ms`)

await browser.close()
await server.close()
