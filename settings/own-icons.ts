import { readdirSync, readFileSync } from 'node:fs'
import { dirname, resolve } from 'node:path'
import type { Plugin, Root } from 'postcss'
import subsetFont from 'subset-font'

const named = /\bfa-[a-z\d-]+/g
/** They choose a font, and no icon. */
const fonts = ['fa-solid', 'fa-regular', 'fa-brands', 'fa-classic']

/** The icons that the app's own files name. Hubs name others too: `fetchIconsOf` knows what to do. */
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
 * Leaves in `own-icons.css` only the app's own of two thousand icons, with their signs in the fonts:
 * they come with the first file, and so stand in the first frame.
 */
export const onlyOwnIcons: Plugin = {
  postcssPlugin: 'only-own-icons',
  async Once(sheet) {
    const file = sheet.source?.input.file ?? ''
    if (file.endsWith('icons.css')) nameFonts(sheet)
    if (file.endsWith('own-icons.css')) await cutDown(sheet)
  },
}

/** The cut fonts have names of their own, and go first: the whole ones are fetched for what those lack. */
const nameFonts = (sheet: Root) =>
  sheet.walkDecls((style) => {
    const isFont = style.parent?.type === 'atrule'
    if (!isFont) style.value = style.value.replace(/"Font Awesome 7 (\w+)"/, '"Own $1", $&')
  })

async function cutDown(sheet: Root) {
  let signs = ''
  sheet.walkRules(/\.fa/, (rule) => {
    rule.selectors = rule.selectors.filter(isOwn)
    if (rule.selector) rule.walkDecls('--fa', ({ value }) => void (signs += readSign(value)))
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
      const cut = subsetFont(font, signs, { targetFormat: 'woff2' })
      cuts.push(cut.then((own) => (source.value = inline(own))))
    })
  })
  await Promise.all(cuts)
}

/** The set writes most of its signs as codes: "\f024". */
const readSign = (value: string) =>
  value.replace(/\\([\da-f]{2,})/i, (_, code: string) => String.fromCodePoint(parseInt(code, 16)))

const inline = (font: Buffer) => `url(data:font/woff2;base64,${font.toString('base64')})`
