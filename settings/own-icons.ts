import { readdirSync, readFileSync } from 'node:fs'
import { dirname, resolve } from 'node:path'
import type { Plugin, Root } from 'postcss'
import subsetFont from 'subset-font'

const named = /\bfa-[a-z\d-]+/g
/** The classes of the icon set that select a font instead of an icon. */
const fonts = ['fa-solid', 'fa-regular', 'fa-brands', 'fa-classic']

/**
 * The icons that the app's own files name. If a hub uses others, `fetchIconsOf` loads the complete icon set.
 */
export const ownIcons = [
  ...new Set(
    readdirSync('app', { recursive: true, encoding: 'utf8' })
      .filter((file) => /(?<!\.(test|unplaced))\.(ts|vue)$/.test(file))
      .flatMap((file) => readFileSync(`app/${file}`, 'utf8').match(named) ?? []),
  ),
]

function isOwn(text: string) {
  const names = text.match(named)
  return !names || names.some((name) => fonts.includes(name) || ownIcons.includes(name))
}

/**
 * Reduces the two thousand icons in `own-icons.css`, and their fonts, to those that the app itself uses. They
 * are then small enough to load with the first stylesheet, and appear in the first frame.
 */
export const onlyOwnIcons: Plugin = {
  postcssPlugin: 'only-own-icons',
  async Once(sheet) {
    const file = sheet.source?.input.file ?? ''
    if (file.endsWith('icons.css')) preferReducedFonts(sheet)
    if (file.endsWith('own-icons.css')) await removeOtherIcons(sheet)
  },
}

/**
 * Makes icons use the reduced fonts first. The browser then loads the complete fonts only for icons that the
 * reduced ones lack.
 */
const preferReducedFonts = (sheet: Root) =>
  sheet.walkDecls((style) => {
    const isFont = style.parent?.type === 'atrule'
    if (!isFont) style.value = style.value.replace(/"Font Awesome 7 (\w+)"/, '"Own $1", $&')
  })

async function removeOtherIcons(sheet: Root) {
  let characters = ''
  sheet.walkRules(/\.fa/, (rule) => {
    rule.selectors = rule.selectors.filter(isOwn)
    if (rule.selector)
      rule.walkDecls('--fa', ({ value }) => void (characters += readCharacter(value)))
    else rule.remove()
  })
  sheet.walkAtRules('keyframes', (motion) => void (isOwn(motion.params) || motion.remove()))

  const cuts: Promise<unknown>[] = []
  sheet.walkAtRules('font-face', (face) => {
    face.walkDecls('font-family', (name) => {
      name.value = name.value.replace('Font Awesome 7', 'Own')
    })
    face.walkDecls('src', (source) => {
      const file = /url\("?([^")]+)/.exec(source.value)![1]!
      const font = readFileSync(resolve(dirname(source.source!.input.file!), file))
      const cut = subsetFont(font, characters, { targetFormat: 'woff2' })
      cuts.push(cut.then((own) => (source.value = inline(own))))
    })
  })
  await Promise.all(cuts)
}

/**
 * Returns the character that shows an icon in the icon font. The stylesheet contains most of these characters
 * as escape codes, such as "\f024".
 */
const readCharacter = (value: string) =>
  value.replace(/\\([\da-f]{2,})/i, (_, code: string) => String.fromCodePoint(parseInt(code, 16)))

const inline = (font: Buffer) => `url(data:font/woff2;base64,${font.toString('base64')})`
