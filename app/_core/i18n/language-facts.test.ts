import { expect, it } from 'vitest'
import { useService } from '../data/for-tests'
import { I18n } from './i18n'
import * as Facts from './language-facts'

const service = useService()

const languages = [
  { tag: 'en', language: 'English' },
  { tag: 'es', language: 'Español', flag: 'es' },
  { tag: 'nl', language: 'Nederlands', flag: 'nl' },
  { tag: 'nl-be', language: 'Nederlands (België)', flag: 'be' },
]

it.each<[string, () => Promise<unknown>, unknown]>([
  ['the tags', Facts.getLanguageCodes, ['en', 'es', 'nl', 'nl-be']],
  [
    'the names',
    async () => (await Facts.Languages()).at(-1),
    { tag: 'nl', language: 'Nederlands (België)' },
  ],
  ['English for a language that is not accepted', () => Facts.getCurrentLanguage(), languages[0]],
  ['another default in its place', () => Facts.getCurrentLanguage('nl'), languages[2]],
  ['nothing for one that is not listed', () => Facts.getCurrentLanguage('ru'), undefined],
  ['the flag of the chosen language', Facts.getFlag, 'es'],
  [
    'that a language has no flag',
    () => Facts.getFlagByLanguageTag('en').catch(() => 'none'),
    'none',
  ],
])('the language helpers return %s', async (_, ask, answer) => {
  service.answer = { data: { languages } }
  I18n.replace({ getLanguage: async () => 'es', getLanguages: async () => languages })
  expect(await ask()).toEqual(answer)
})
