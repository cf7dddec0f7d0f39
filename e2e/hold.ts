import type { Page } from '@playwright/test'
import { gate } from '../platform/requests.ts'

/** Keeps requests to an address from leaving, until the function that it gives is called. */
export async function hold(page: Page, address: string | RegExp) {
  const { until, letThrough } = gate()
  await page.route(address, (route) => until.then(() => route.fallback()))
  return letThrough
}
