import { defineConfig } from '@playwright/test'
import { localDeployment } from './settings/deployment.ts'

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.test.ts',
  globalSetup: './e2e/setup.ts',
  fullyParallel: true,
  // Use fewer workers than there are cores, because each worker and its browser keep more than one core busy.
  workers: '75%',
  forbidOnly: Boolean(process.env.CI),
  // These timeouts only end a test that hangs, so they are long and the same for all tests.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  reporter: 'dot',
  use: {
    baseURL: localDeployment.CAVORA_CLIENT_HOST,
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    // Turn off animations, because they are slow without a GPU. Tests that need them use the options
    // `withAnimationsAndPrefetch`.
    reducedMotion: 'reduce',
    screenshot: 'only-on-failure',
  },
})
