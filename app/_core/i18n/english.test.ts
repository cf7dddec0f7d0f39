import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { I18NEN } from './english'
import more from './english-more.json'

/**
 * Whether there is an English text for the key. `english-more.json` is loaded late, so only views that no
 * screen shows may use its texts.
 */
const hasText = (file: string, key: string) =>
  Object.hasOwn(I18NEN.value, key) || (file.includes('.unplaced.') && Object.hasOwn(more, key))

it('finds an English text for every translation key in the code', () => {
  const missing = readdirSync('app', { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.(ts|vue)$/.test(file) && !file.includes('.test.'))
    .flatMap((file) =>
      [...readFileSync(join('app', file), 'utf8').matchAll(/\btranslate(?:Markup)?\('([^']+)'/g)]
        .map(([, key]) => key!)
        .filter((key) => !hasText(file, key))
        .map((key) => `${file}: ${key}`),
    )
  expect(missing).toEqual([])
})
