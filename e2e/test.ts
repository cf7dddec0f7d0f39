import { test as base, type Page } from '@playwright/test'
import type { Platform } from '../platform/platform.ts'
import { startServer } from '../platform/server.ts'
import { findChromium } from './chromium.ts'

export { expect } from '@playwright/test'

interface ForTest {
  /** The services behind the app: their records, chosen failures, the requests seen. */
  platform: Platform
  /** Whether the app fetches all its screens after the first, as it does for a user. */
  fetchesAhead: boolean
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

/** What goes wrong in a page while it is used fails the test, also where the app has caught and reported it. */
export async function failOnFaults(
  page: Page,
  platform: Platform,
  use: (page: Page) => Promise<void>,
) {
  const errors: Error[] = []
  const note = (error: Error) => isOfKit(error) || errors.push(error)
  page.on('pageerror', note)
  await use(page)
  page.off('pageerror', note)
  errors.push(
    ...takeFaults(platform).map(
      ({ context, metadata }) => new Error(`${context}: ${metadata.stack}`),
    ),
  )
  if (errors.length > 0) throw new AggregateError(errors, errors.join('\n'))
}

/** Hundreds of files would come after each start, and take more time than the test itself. */
export const fetchNothingAhead = (page: Page) =>
  page.addInitScript('window.fetchesNothingAhead = true')

/** For `test.use`: with the movements and the fetching that the other tests do without. */
export const asForUsers = { fetchesAhead: true, reducedMotion: 'no-preference' } as const

/** Browser tests of a built app. Each worker has a platform of its own, each test a fresh one. */
export const test = base.extend<ForTest, ForWorker>({
  app: ['dist/demo', { option: true, scope: 'worker' }],
  fetchesAhead: [false, { option: true }],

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

  page: async ({ page, platform, fetchesAhead }, use) => {
    if (!fetchesAhead) await fetchNothingAhead(page)
    await failOnFaults(page, platform, use)
  },
})
