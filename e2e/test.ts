import { test as base } from '@playwright/test'
import type { Platform } from '../platform/platform.ts'
import { startServer } from '../platform/server.ts'
import { findChromium } from './chromium.ts'

export { expect } from '@playwright/test'

interface ForTest {
  /** The services behind the app: their records, chosen failures, the requests seen. */
  platform: Platform
}

interface ForWorker {
  /** The build under test. */
  app: string
  server: Awaited<ReturnType<typeof startServer>>
}

interface Fault {
  context: string
  severity: string
  metadata: { stack?: string }
}

/** The faults of its own that the app has reported since the last time: a test that causes one takes it. */
export function takeFaults(platform: Platform): Fault[] {
  const reports = platform
    .requestsTo('POST /reports')
    .filter(({ body }) => (body as Fault).severity === 'error')
  platform.requests = platform.requests.filter((request) => !reports.includes(request))
  return reports.map(({ body }) => body as Fault)
}

/** The screen kit fetches its aids in an idle moment, and does without them when a test is off line by then. */
const isOfKit = ({ message }: Error) => /^Failed to fetch .*\/assets\/p-[\w-]+\.js$/.test(message)

/** Browser tests of a built app. Each worker has a platform of its own, each test a fresh one. */
export const test = base.extend<ForTest, ForWorker>({
  app: ['dist/demo', { option: true, scope: 'worker' }],

  server: [
    async ({ app }, use) => {
      const server = await startServer({ app })
      await use(server)
      await server.close()
    },
    { scope: 'worker' },
  ],

  launchOptions: [
    async ({ server }, use) => {
      await use({ executablePath: findChromium(), args: [server.browserFlag] })
    },
    { scope: 'worker' },
  ],

  platform: [
    async ({ server }, use) => {
      server.platform.reset()
      await use(server.platform)
    },
    { auto: true },
  ],

  /** What goes wrong in the page fails the test, also where the app has caught and reported it. */
  page: async ({ page, platform }, use) => {
    const errors: Error[] = []
    page.on('pageerror', (error) => isOfKit(error) || errors.push(error))
    await use(page)
    errors.push(
      ...takeFaults(platform).map(
        ({ context, metadata }) => new Error(`${context}: ${metadata.stack}`),
      ),
    )
    if (errors.length > 0) throw new AggregateError(errors, errors.join('\n'))
  },
})
