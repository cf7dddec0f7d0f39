import { I18NEN, type Texts } from './english'
import texts from './english.json'
import more from './english-more.json'

/** All built-in texts, by their language. */
export const I18NDefaults = { en: { ...texts, ...I18NEN.value, ...more } }

/** Simulates a translation service that has no texts in any language. */
export const I18nTestLoader = async (_languageKey: string): Promise<Texts> => ({})
