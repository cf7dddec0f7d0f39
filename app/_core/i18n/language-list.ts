import { OrvaneTranslate } from '../data/small-services'
import { hasText } from '../http/expectations'
import type { Optional } from '../kernel/optional'

/** A language in which the translation service has texts. */
export type TranslationLanguage = {
  /** In lower case: "nl-be". */
  tag: string
} & Optional<{
  /** Its own name. */
  language: string
  flag: string
}>

/** Reads the list once. Without an answer it is empty, and the next one who needs it asks again. */
export function createLanguageList() {
  let reading: Promise<TranslationLanguage[]> | undefined

  async function read() {
    try {
      const languages = await OrvaneTranslate()
        .all('language')
        .identifiedBy(hasText('tag'))
        .getList<TranslationLanguage>()
      // Not by the rules of a language: to load those costs more than the rest of the start.
      return languages.sort((one, other) => (one.tag < other.tag ? -1 : 1))
    } catch {
      reading = undefined
      return []
    }
  }
  return () => (reading ??= read())
}
