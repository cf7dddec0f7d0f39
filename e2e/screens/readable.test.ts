import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { AxeBuilder } from '@axe-core/playwright'
import type { Page } from '@playwright/test'
import { expect } from '../test.ts'
import { openScreen } from './open.ts'
import { screens } from './screens.ts'
import { test } from './test.ts'

/** Such as "CHAT.ROOM.PLAY". A manager reads the privacy of a network as it is sent: "PUBLIC_READ - OPEN". */
const textKey = /\b[A-Z]{2,}([._][A-Z]+)+\b(?! - )/

/** What is measured stands as it ends, never in the middle of a fade. */
const noMovement = '* { transition: none !important; animation: none !important }'

const axe = readFileSync(createRequire(import.meta.url).resolve('axe-core/axe.min.js'), 'utf8')

/** What keeps somebody from reading or using the screen, by rule and element. */
async function findBarriers(page: Page) {
  // The builder would send its long form, and twice: that takes more time than the check.
  await page.evaluate(axe)
  const { violations } = await new AxeBuilder({ page, axeSource: ';' })
    // Frames hold the pages of others, and without them the check needs no second page.
    .setLegacyMode()
    .options({ iframes: false, resultTypes: ['violations'] })
    .analyze()
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`))
}

/** The bars and scroll areas that run out of the screen once the letters are twice as large. */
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
    test(`${area}: "${screen.name}" can be read by all`, async ({ page, platform, comeToRest }) => {
      await openScreen(page, platform, screen)
      await comeToRest()
      await expect(page.getByRole('dialog', { name: 'Loading' })).toHaveCount(0)
      await page.addStyleTag({ content: noMovement })

      expect(await page.locator('body').ariaSnapshot()).not.toMatch(textKey)
      expect(await findBarriers(page)).toEqual([])
      expect(await page.evaluate(findOverflow), 'wider than the phone').toEqual([])
    })
  }
}
