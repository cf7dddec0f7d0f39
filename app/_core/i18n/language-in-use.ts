import { commonHeaders } from '../http/client'
import { locale } from './dates'
import { createTables } from './tables'

/** Applies a language to the texts, the dates and the headers of requests. */
export function createLanguageInUse() {
  const tables = createTables()
  /** The key of the hub's own version of the texts, if it has one. */
  let customizationKey = ''

  const table = () => [locale.value, customizationKey].filter(Boolean).join('/')

  return {
    /** Resolves when the texts are shown or have failed to load. */
    use(language: string): Promise<void> {
      locale.value = language
      document.documentElement.lang = language
      commonHeaders['Accept-Language'] = language
      return tables.use(table())
    },

    customize(key = ''): Promise<void> {
      // The key must stay a single segment of the URL, and not be "..".
      customizationKey = /[a-z0-9]/i.test(key) ? encodeURIComponent(key) : ''
      return tables.use(table())
    },

    /** Whether the language is in use and its texts are loaded. */
    isComplete: (language: string) => language === locale.value && tables.isInUse(table()),
  }
}
