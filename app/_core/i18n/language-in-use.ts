import { commonHeaders } from '../http/client'
import { locale } from './dates'
import { createTables } from './tables'

/** The language that the screens show: its texts, its dates, and what the services are told. */
export function createLanguageInUse() {
  const tables = createTables()
  /** A hub may word the texts in its own way. */
  let customizationKey = ''

  const table = () => [locale.value, customizationKey].filter(Boolean).join('/')

  return {
    /** Settles when its texts are shown, or cannot be had. */
    use(language: string): Promise<void> {
      locale.value = language
      document.documentElement.lang = language
      commonHeaders['Accept-Language'] = language
      return tables.use(table())
    },

    customize(key = ''): Promise<void> {
      // One segment of an address, and never the way to another one.
      customizationKey = /[a-z0-9]/i.test(key) ? encodeURIComponent(key) : ''
      return tables.use(table())
    },

    /** Whether it is the one, and its texts have come. */
    isComplete: (language: string) => language === locale.value && tables.isInUse(table()),
  }
}
