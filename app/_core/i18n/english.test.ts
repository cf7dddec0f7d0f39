import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import dutch from '../../../platform/records/dutch.json'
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

it('finds a Dutch translation in the local platform for every text of a screen', () => {
  const hasWords = (text: string) => text !== '' && !text.startsWith('http')
  const untranslated = Object.entries(I18NEN.value).filter(
    ([key, text]) => hasWords(text) && !Object.hasOwn(dutch, key),
  )
  expect(untranslated).toEqual([])
})
