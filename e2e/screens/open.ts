import { expect, type Page } from '@playwright/test'
import type { Platform } from '../../platform/platform.ts'
import { open } from '../controls.ts'
import { openAs } from '../sign-in.ts'
import type { Screen } from './screen.ts'

export const buttonsOf = (page: Page, { taps = [] }: Screen) =>
  taps.map((name) => page.getByRole('button', { name }).first())

/**
 * Replaces numeric ids in a URL by texts such as "n501", because the simulated services use such ids while
 * `platform.hasMinimalResponses` is set.
 */
const withTextIds = (address: string) =>
  address.replace(/^(network|contacts\/management)\/(\d+)/, '$1/n$2')

/** Starts the app at the URL of a screen, signed in as the person that the screen names. */
export async function startFor(page: Page, platform: Platform, screen: Screen) {
  const { who, prepare } = screen
  const address = platform.hasMinimalResponses ? withTextIds(screen.address) : screen.address
  prepare?.(platform.records)
  await (who === 'visitor' ? open(page, address) : openAs(page, who, address))
}

/** Opens a screen, including the taps that lead to it, and waits until it is shown. */
export async function openScreen(page: Page, platform: Platform, screen: Screen) {
  await startFor(page, platform, screen)
  for (const button of buttonsOf(page, screen)) await button.click()
  await expect(screen.landmark(page).first()).toBeVisible()
}
