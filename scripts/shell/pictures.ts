import { readdirSync, readFileSync } from 'node:fs'
import { basename, extname, join } from 'node:path'
import { chromium } from '@playwright/test'
import { findChromium } from '../../e2e/chromium.ts'
import type { Release } from './release.ts'

const folders = ['android/app/src/main/res', 'ios/App/App/Assets.xcassets']

/** By the start of a file's name. `share` is what the logo takes of the shorter side. */
const looks = [
  // Android lays it over the colour itself, and cuts off all but the middle.
  { name: 'ic_launcher_foreground', share: 0.55, isClear: true },
  { name: 'ic_launcher_round', share: 0.75, radius: '50%' },
  { name: 'ic_launcher', share: 0.85, radius: '20%' },
  // The store refuses one that shines through anywhere.
  { name: 'AppIcon', share: 0.85 },
  // A square, of which a phone shows the middle.
  { name: 'splash-', share: 0.15 },
  { name: 'splash', share: 0.3 },
]

/** Paints the tenant's logo in place of every icon and splash screen, each in the size that it has. */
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

/** As the head of a PNG file tells it. */
function sizeOf(path: string) {
  const file = readFileSync(path)
  return { width: file.readUInt32BE(16), height: file.readUInt32BE(20) }
}
