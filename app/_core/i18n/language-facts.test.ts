/*
 * Runs each language helper against one fixed list of four languages and compares what it resolves
 * to. The list is supplied twice, because `Languages` reads it through the data service and the
 * other helpers through `I18n`.
 */
import { expect, it } from 'vitest'
import { useService } from '../data/for-tests'
import { I18n } from './i18n'
import * as Facts from './language-facts'

const service = useService()

/**
 * English has no flag on purpose, for the case that rejects. "nl-be" comes last, so `at(-1)` shows
 * its tag cut to "nl".
 */
const languages = [
  { tag: 'en', language: 'English' },
  { tag: 'es', language: 'Español', flag: 'es' },
  { tag: 'nl', language: 'Nederlands', flag: 'nl' },
  { tag: 'nl-be', language: 'Nederlands (België)', flag: 'be' },
]

// `availableLanguages` lacks the current "es", so `getCurrentLanguage` falls back; `getFlag` skips
// that check.
it.each<[string, () => Promise<unknown>, unknown]>([
  ['the tags of all languages', Facts.getLanguageCodes, ['en', 'es', 'nl', 'nl-be']],
  [
    'the names of all languages',
    async () => (await Facts.Languages()).at(-1),
    { tag: 'nl', language: 'Nederlands (België)' },
  ],
  [
    'the default language if the current one is not accepted',
    () => Facts.getCurrentLanguage(),
    languages[0],
  ],
  [
    'the given default language if the current one is not accepted',
    () => Facts.getCurrentLanguage('nl'),
    languages[2],
  ],
  [
    'undefined if the translation service does not list the default language',
    () => Facts.getCurrentLanguage('ru'),
    undefined,
  ],
  ['the flag of the current language', Facts.getFlag, 'es'],
  [
    'an error instead of the flag if a language has none',
    () => Facts.getFlagByLanguageTag('en').catch(() => 'none'),
    'none',
  ],
])('the language helpers return %s', async (_, ask, answer) => {
  service.answer = { data: { languages } }
  I18n.replace({ getLanguage: async () => 'es', getLanguages: async () => languages })
  expect(await ask()).toEqual(answer)
})
