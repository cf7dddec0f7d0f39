import type { TranslationLanguage } from '../i18n/language-list'

/** The names of languages by the first part of their tag, without the countries in brackets. */
export const languageNames = (languages: TranslationLanguage[] = []): Record<string, string> =>
  Object.fromEntries(
    languages.flatMap(({ tag, language }) =>
      typeof language === 'string' ? [[tag.split('-')[0]!, language.replace(/\(.*\)/s, '')]] : [],
    ),
  )
