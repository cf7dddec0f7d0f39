import { readdirSync, readFileSync } from 'node:fs'
import { basename, extname, join } from 'node:path'
import { chromium } from '@playwright/test'
import { findChromium } from '../../e2e/chromium.ts'
import type { Release } from './release.ts'

const folders = ['android/app/src/main/res', 'ios/App/App/Assets.xcassets']

/**
 * How to draw the app's icons and splash screens, by the start of the file name. `share` is the size of the
 * logo in relation to the shorter side of the picture.
 */
const looks = [
  // Draw the foreground of the Android icon with a small logo and no background: Android adds the background
  // colour, and shows only the middle of the picture.
  { name: 'ic_launcher_foreground', share: 0.55, isClear: true },
  { name: 'ic_launcher_round', share: 0.75, radius: '50%' },
  { name: 'ic_launcher', share: 0.85, radius: '20%' },
  // Draw the icon for iOS without round corners, because the app store rejects icons with transparent areas.
  { name: 'AppIcon', share: 0.85 },
  // Draw a small logo on the splash screen for iOS: the picture is a square, and a phone shows only its
  // middle.
  { name: 'splash-', share: 0.15 },
  { name: 'splash', share: 0.3 },
]

/** Replaces all icons and splash screens of the native projects by the tenant's logo, in the same sizes. */
export async function paintPictures({ logo, background }: Release) {
  const type = extname(logo) === '.svg' ? 'image/svg+xml' : 'image/png'
  const address = `data:${type};base64,${readFileSync(logo, 'base64')}`
  const browser = await chromium.launch({ executablePath: findChromium() })
  try {
    const page = await browser.newPage()
    for (const path of folders.flatMap(picturesIn)) {
      const look = looks.find(({ name }) => basename(path).startsWith(name))
      if (!look) throw new Error(`The shell has a picture of a new kind: ${path}`)
      const { share, radius = '0', isClear } = look
      const side = `${share * 100}vmin`

      await page.setViewportSize(sizeOf(path))
      await page.setContent(`
        <div style="position: fixed; inset: 0; display: grid; place-items: center;
                    border-radius: ${radius}; background: ${isClear ? 'none' : background}">
          <img src="${address}" style="width: ${side}; height: ${side}; object-fit: contain">
        </div>`)
      await page.locator('img').evaluate((image: HTMLImageElement) => image.decode())
      await page.screenshot({ path, omitBackground: isClear || radius !== '0' })
    }
  } finally {
    await browser.close()
  }
}

const picturesIn = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.png'))
    .map((file) => join(folder, file))

/** Reads the size of a picture from the header of its PNG file. */
function sizeOf(path: string) {
  const file = readFileSync(path)
  return { width: file.readUInt32BE(16), height: file.readUInt32BE(20) }
}
