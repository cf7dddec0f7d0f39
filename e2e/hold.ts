import type { Page } from '@playwright/test'

/** Keeps requests to an address from leaving, until the function that it gives is called. */
export async function hold(page: Page, address: string | RegExp, method?: string) {
  let letThrough!: () => void
  const isLetThrough = new Promise<void>((resolve) => (letThrough = resolve))
  await page.route(address, async (route, request) => {
    if (!method || request.method() === method) await isLetThrough
    await route.fallback()
  })
  return letThrough
}
