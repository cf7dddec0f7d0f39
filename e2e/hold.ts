import type { Page } from '@playwright/test'
import { gate } from '../platform/requests.ts'

/** Delays all requests to a URL until the returned function is called. */
export async function hold(page: Page, address: string | RegExp) {
  const { until, letThrough } = gate()
  await page.route(address, (route) => until.then(() => route.fallback()))
  return letThrough
}
