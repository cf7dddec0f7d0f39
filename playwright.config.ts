import { defineConfig } from '@playwright/test'
import { localDeployment } from './settings/deployment.ts'

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.test.ts',
  globalSetup: './e2e/setup.ts',
  fullyParallel: true,
  // A worker and its browser keep more than one core busy.
  workers: '75%',
  forbidOnly: Boolean(process.env.CI),
  // The timeouts are the same for all tests, and only end a test that hangs.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  reporter: 'dot',
  use: {
    baseURL: localDeployment.CAVORA_CLIENT_HOST,
    viewport: { width: 390, height: 844 },
    isMobile: true,
    hasTouch: true,
    // Without a GPU, animations are slow. Tests that need them use `asForUsers`.
    reducedMotion: 'reduce',
    screenshot: 'only-on-failure',
  },
})
