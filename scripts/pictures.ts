/** Takes the screenshots at the top of the README. They show the demo hub in the built app. */
import { chromium } from '@playwright/test'
import { findChromium } from '../e2e/chromium.ts'
import { createSession } from '../platform/rules/session.ts'
import { startServer } from '../platform/server.ts'
import { localDeployment } from '../settings/deployment.ts'

const phone = { width: 390, height: 760 }

/**
 * The screens for the screenshots: the end of the URL, and the names of buttons to tap after the screen has
 * opened.
 */
const screens: [address: string, ...taps: RegExp[]][] = [
  ['course/first-aid/classroom/1204'],
  ['network/501/global'],
  ['events'],
  ['chat', /Ingrid/],
  ['programs/'],
]

const server = await startServer({ app: 'dist/demo' })
const browser = await chromium.launch({
  executablePath: findChromium(),
  args: [server.browserFlag],
})
try {
  const pictures: string[] = []
  for (const screen of screens) pictures.push(await takePicture(...screen))
  await layOut(pictures)
} finally {
  await browser.close()
  await server.close()
}

async function takePicture(address: string, ...taps: RegExp[]) {
  const page = await browser.newPage({ viewport: phone, isMobile: true, hasTouch: true })
  const { access_token } = await createSession(server.platform.records.people[0]!, 600)
  const hub = `${localDeployment.CAVORA_CLIENT_HOST}/#/demo/be/en`
  await page.goto(`${hub}/${address}?access_token=${access_token}`)
  for (const name of taps) await page.getByRole('button', { name }).first().click()
  // Wait for images to load and for animations to end before the screenshot.
  await page.waitForTimeout(3000)
  return (await page.screenshot()).toString('base64')
}

async function layOut(pictures: string[]) {
  const page = await browser.newPage({ viewport: { width: 1400, height: 100 } })
  await page.setContent(`<!doctype html>
    <style>
      body { display: flex; align-items: start; gap: 20px; margin: 0; padding: 20px; background: #e6ecf2 }
      img { flex: 1; min-width: 0; border-radius: 16px }
    </style>
    ${pictures.map((picture) => `<img src="data:image/png;base64,${picture}">`).join('')}`)
  await page.locator('body').screenshot({ path: 'docs/screens.jpg', quality: 80 })
}
