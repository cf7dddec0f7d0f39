import { test as base, type Page } from '@playwright/test'
import type { Platform } from '../platform/platform.ts'
import { startServer } from '../platform/server.ts'
import { findChromium } from './chromium.ts'

export { expect } from '@playwright/test'

interface ForTest {
  /** The local platform: its records, the requests it has received, and ways to make it fail. */
  platform: Platform
  /** Whether the app preloads all other screens after the first one, as it does for users. */
  hasPrefetch: boolean
}

interface ForWorker {
  /** The folder of the build under test. */
  app: string
  server: Awaited<ReturnType<typeof startServer>>
}

interface ReportedError {
  context: string
  severity: string
  metadata: { stack?: string }
}

/**
 * Returns the errors that the app has reported since the last call. A test that causes such an error on
 * purpose must call this, or it fails.
 */
export function takeErrors(platform: Platform): ReportedError[] {
  const reports = platform
    .requestsTo('POST /reports')
    .filter(({ body }) => (body as ReportedError).severity === 'error')
  platform.requests = platform.requests.filter((request) => !reports.includes(request))
  return reports.map(({ body }) => body as ReportedError)
}

/**
 * Whether an error only says that the UI kit could not load one of its optional files. Such errors do not
 * fail a test: the kit loads these files when idle, and works without them if the test is offline by then.
 */
const isUiKitLoadError = ({ message }: Error) =>
  /^Failed to fetch .*\/assets\/p-[\w-]+\.js$/.test(message)

/** Fails the test if an error occurs in the page, even if the app has caught and reported it. */
export async function failOnErrors(
  page: Page,
  platform: Platform,
  use: (page: Page) => Promise<void>,
) {
  const errors: Error[] = []
  const note = (error: Error) => isUiKitLoadError(error) || errors.push(error)
  page.on('pageerror', note)
  await use(page)
  page.off('pageerror', note)
  errors.push(
    ...takeErrors(platform).map(
      ({ context, metadata }) => new Error(`${context}: ${metadata.stack}`),
    ),
  )
  if (errors.length > 0) throw new AggregateError(errors, errors.join('\n'))
}

/** Prevents the app from preloading its other screens: hundreds of files, which take longer than the test. */
export const disablePrefetch = (page: Page) => page.addInitScript('window.disablesPrefetch = true')

/** For `test.use`: enables animations and preloading, which are off in the other tests. */
export const withAnimationsAndPrefetch = {
  hasPrefetch: true,
  reducedMotion: 'no-preference',
} as const

/**
 * Runs a browser test on a built app. Each worker has its own local platform, which is reset for each test.
 */
export const test = base.extend<ForTest, ForWorker>({
  app: ['dist/demo', { option: true, scope: 'worker' }],
  hasPrefetch: [false, { option: true }],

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

  page: async ({ page, platform, hasPrefetch }, use) => {
    if (!hasPrefetch) await disablePrefetch(page)
    await failOnErrors(page, platform, use)
  },
})
