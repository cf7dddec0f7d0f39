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
    /** Changes to a language. Resolves when its texts are shown or have failed to load. */
    use(language: string): Promise<void> {
      locale.value = language
      document.documentElement.lang = language
      commonHeaders['Accept-Language'] = language
      return tables.use(table())
    },

    customize(key = ''): Promise<void> {
      // Encode the key, so that it is a single segment of the URL. Ignore a key such as "..", which would
      // change the path.
      customizationKey = /[a-z0-9]/i.test(key) ? encodeURIComponent(key) : ''
      return tables.use(table())
    },

    /** Whether the app uses the language and has loaded its texts. */
    isComplete: (language: string) => language === locale.value && tables.isInUse(table()),
  }
}
