import { expect, type Page } from '@playwright/test'
import type { Platform } from '../../platform/platform.ts'
import { open } from '../controls.ts'
import { openAs } from '../sign-in.ts'
import type { Screen } from './screen.ts'

export const buttonsOf = (page: Page, { taps = [] }: Screen) =>
  taps.map((name) => page.getByRole('button', { name }).first())

/** The address as the terse mood has it, in which these ids are texts. */
const withTextIds = (address: string) =>
  address.replace(/^(network|contacts\/management)\/(\d+)/, '$1/n$2')

/** Starts the app at the address of a screen, as its person. */
export async function startFor(page: Page, platform: Platform, screen: Screen) {
  const { who, prepare } = screen
  const address = platform.isTerse ? withTextIds(screen.address) : screen.address
  prepare?.(platform.records)
  await (who === 'visitor' ? open(page, address) : openAs(page, who, address))
}

/** Goes the whole way to a screen, until that stands. */
export async function openScreen(page: Page, platform: Platform, screen: Screen) {
  await startFor(page, platform, screen)
  for (const button of buttonsOf(page, screen)) await button.click()
  await expect(screen.shows(page).first()).toBeVisible()
}
