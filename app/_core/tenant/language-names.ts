import { OrvaneTranslate } from '../data/small-services'

/** The names of languages by the first part of their tag, without the countries in brackets. */
export async function languageNames(): Promise<Record<string, string>> {
  const languages = await OrvaneTranslate()
    .all('language')
    .getList<{ tag: string; language: string }>()
    .catch(() => [])
  return Object.fromEntries(
    languages.map(({ tag, language }) => [tag.split('-')[0]!, language.replace(/\(.*\)/s, '')]),
  )
}
