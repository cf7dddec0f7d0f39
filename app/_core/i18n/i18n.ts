import { service } from '../kernel/service'
import { translate } from './translate'

declare module '../kernel/events' {
  interface AppEvents {
    'i18n:updateLanguage': { language: string }
    'i18n:updateCustomizationKey': string
  }
}

/** Which language the app speaks. */
export const I18n = service('I18n', () => ({
  get: translate,
  /** The language for this start: by profile, address, stored choice and device. */
  getLanguage: (): Promise<string> => Promise.resolve('en'),
  getLanguageLocalStorage: (): string | undefined => undefined,
  /** Each hub remembers a language of its own. */
  setLocalStorageKey: (_key: string) => {},
  updateLanguage: (_language: string, _currentLocalStorageKey?: string) => {},
}))
