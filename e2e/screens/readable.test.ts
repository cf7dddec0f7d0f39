import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { AxeBuilder } from '@axe-core/playwright'
import type { Page } from '@playwright/test'
import { expect } from '../test.ts'
import { openScreen } from './open.ts'
import { screens } from './screens.ts'
import { test } from './test.ts'

/**
 * Matches a translation key such as "CHAT.ROOM.PLAY", which the user must never see. Ignores the privacy of a
 * network, such as "PUBLIC_READ - OPEN", which managers see untranslated.
 */
const textKey = /\b[A-Z]{2,}([._][A-Z]+)+\b(?! - )/

/** Disables animations, so that no colour is measured in the middle of a fade. */
const noMovement = '* { transition: none !important; animation: none !important }'

const axe = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8')

/** Returns the serious accessibility violations of the screen, each with its rule and its element. */
async function findBarriers(page: Page) {
  // Add the minified script of the accessibility checker to the page. `AxeBuilder` itself would add the
  // unminified one twice, which takes longer than the check.
  await page.evaluate(axe)
  const { violations } = await new AxeBuilder({ page, axeSource: ';' })
    // Do not check iframes, because they contain other websites. Legacy mode saves a second browser page,
    // which `AxeBuilder` would open to check iframes.
    .setLegacyMode()
    .options({ iframes: false, resultTypes: ['violations'] })
    .analyze()
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`))
}

/** Doubles the font size, and returns the bars and scroll areas that are then wider than the screen. */
function findOverflow() {
  document.documentElement.style.fontSize = '200%'
  return [...document.querySelectorAll('.ion-page, ion-content, .modal-content')]
    .filter((area) => {
      const inside = area.shadowRoot?.querySelector('[part=scroll]') ?? area
      return inside.scrollWidth > area.clientWidth
    })
    .map((area) => `${area.localName} ${area.className}`)
}

for (const [area, rows] of Object.entries(screens)) {
  for (const screen of rows) {
    test(`${area}: the screen "${screen.name}" is accessible, fully translated, and not too wide with large letters`, async ({
      page,
      platform,
      waitUntilIdle,
    }) => {
      await openScreen(page, platform, screen)
      await waitUntilIdle()
      await expect(page.getByRole('dialog', { name: 'Loading' })).toHaveCount(0)
      await page.addStyleTag({ content: noMovement })

      expect(await page.locator('body').ariaSnapshot()).not.toMatch(textKey)
      expect(await findBarriers(page)).toEqual([])
      expect(await page.evaluate(findOverflow), 'wider than the phone').toEqual([])
    })
  }
}
