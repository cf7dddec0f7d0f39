import { OrvaneTranslate } from '../data/small-services'
import { hasText } from '../http/expectations'
import { reportUnexpected } from '../http/report-unexpected'
import type { Optional } from '../kernel/optional'

/** A language in which the translation service has texts. */
export type TranslationLanguage = {
  /** The tag of the language in lower case, such as "nl-be". */
  tag: string
} & Optional<{
  /** The name of the language in the language itself, such as "Nederlands". */
  language: string
  flag: string
}>

/**
 * Returns a function that loads the list of languages once. After a failure, the list is empty and the next
 * call retries.
 */
export function createLanguageList() {
  let reading: Promise<TranslationLanguage[]> | undefined

  async function read() {
    try {
      const languages = await OrvaneTranslate()
        .all('language')
        .identifiedBy(hasText('tag'))
        .getList<TranslationLanguage>()
      // Don't use `localeCompare`: loading its language rules takes longer than the rest of the start.
      return languages.sort((one, other) => (one.tag < other.tag ? -1 : 1))
    } catch (failure) {
      reportUnexpected(failure)
      reading = undefined
      return []
    }
  }
  return () => (reading ??= read())
}
