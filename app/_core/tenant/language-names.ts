import type { TranslationLanguage } from '../i18n/language-list'

/** The names of languages by the first part of their tag: { nl: "Dutch" }. */
export type LanguagesObj = Record<string, string>

/**
 * Returns the names of languages without the country that may follow in brackets: "Nederlands" for
 * "Nederlands (België)".
 */
export const languageNames = (languages: TranslationLanguage[] = []): LanguagesObj =>
  Object.fromEntries(
    languages.flatMap(({ tag, language }) =>
      typeof language === 'string' ? [[tag.split('-')[0]!, language.replace(/\(.*\)/s, '')]] : [],
    ),
  )
