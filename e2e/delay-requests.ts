import type { Page } from '@playwright/test'
import { gate } from '../platform/requests.ts'

/** Delays all requests to a URL until the returned function is called. */
export async function delayRequests(page: Page, address: string | RegExp) {
  const { until, release } = gate()
  await page.route(address, (route) => until.then(() => route.fallback()))
  return release
}
