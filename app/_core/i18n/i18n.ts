import { APP } from '../config/app'
import { announce } from '../kernel/events'
import { service } from '../kernel/service'
import { deviceStorage } from '../kernel/storage'
import { Authentication } from '../session/authentication'
import { chooseLanguage, defaultLanguage } from './choose-language'
import { createLanguageInUse } from './language-in-use'
import { createLanguageList } from './language-list'
import { deviceLanguage, readLanguageTag } from './language-tag'
import { translate } from './translate'

declare module '../kernel/events' {
  interface AppEvents {
    /** The app changes to another language, with its texts, hub and screen. */
    'i18n:updateLanguage': {
      language: string
      updateProfileWidget?: boolean
      /** The user has not asked for it just now, so what they have typed on the current screen must stay. */
      isUnasked?: boolean
    }
    /** The hub has its own version of the texts, with this key. */
    'i18n:updateCustomizationKey': string
  }
}

/** Chooses and changes the language of the app. */
export const I18n = service('I18n', () => {
  const inUse = createLanguageInUse()
  /** undefined until a language is chosen. */
  let current: string | undefined
  /** Whether a member's previous language is in use until one is chosen. */
  let isExpected = false
  let storageKey = 'orvane-i18n'

  const self = {
    get: translate,
    /** Returns the languages of the translation service, sorted by tag. */
    getLanguages: createLanguageList(),

    /** Uses the member's previous language for texts and requests until one is chosen. Returns its tag. */
    expectLanguage() {
      const tag = self.getLanguageLocalStorage()
      if (current || !tag || !Authentication().getToken()) return
      isExpected = true
      void inUse.use(tag)
      return tag
    },

    /**
     * Returns the current language, and chooses it at the first call. Always resolves. `hub` is the request
     * for the hub in the expected language: once that has succeeded, a slow profile is no longer waited for.
     */
    async getLanguage(hub?: Promise<unknown>): Promise<string> {
      if (current) return current
      const key = storageKey
      const choices = [chooseLanguage(self)]
      if (hub) choices.push(hub.then(self.getLanguageLocalStorage))
      const language = await Promise.race(choices)
      if (current) return current
      if (language) self.updateLanguage(language, undefined, key)
      else if (isExpected) void inUse.use(deviceLanguage())
      return language ?? deviceLanguage()
    },

    getLanguageLocalStorage: () => readLanguageTag(deviceStorage.getItem(storageKey)),
    setLanguageLocalStorage: (tag: string) => deviceStorage.setItem(storageKey, tag),

    /** Each hub has its own stored language. */
    setLocalStorageKey: (key: string) => void (storageKey = key),

    /**
     * Changes the language, by default to that of the phone. Ignores a choice that was made for the storage
     * key of another hub.
     */
    updateLanguage(
      language?: string,
      updateProfileWidget?: boolean,
      currentLocalStorageKey = storageKey,
    ) {
      const tag = readLanguageTag(language || deviceLanguage())
      if (!tag || currentLocalStorageKey !== storageKey) return
      self.setLanguageLocalStorage(tag)
      announce('i18n:updateLanguage', { language: tag, updateProfileWidget })
    },

    /** Applies the language of a profile that arrives after the app has started in the previous language. */
    followProfile(defaultLanguage?: string | null) {
      const language = readLanguageTag(defaultLanguage)
      if (!language || !current || language === current) return
      self.setLanguageLocalStorage(language)
      announce('i18n:updateLanguage', { language, isUnasked: true })
    },

    /** Changes only the texts, not the screen. Resolves when they are loaded or have failed. */
    async setLanguage(language: string) {
      const tag = readLanguageTag(language)
      if (!tag) return
      self.setLanguageLocalStorage(tag)
      // If no language was chosen yet, the phone's own language may be in use already.
      const isThere = !current && inUse.isComplete(tag)
      current = tag
      if (!isThere) await inUse.use(tag)
    },

    /** Changes to the language of a URL, if it has texts. */
    async setLanguageFromParam(language: string) {
      const before = current
      if (language === before && inUse.isComplete(language)) return
      const languages = await self.getLanguages()
      const isListed = languages.some(({ tag }) => tag === language)
      if (isListed && current === before) await self.setLanguage(language)
    },

    /** Uses the language of the phone until one is chosen. English is built in. */
    async setDefaultLanguage() {
      const language = await defaultLanguage(self)
      if (!language || language === APP.i18n.defaultLanguage || current || isExpected) return
      await inUse.use(language)
    },

    /** Loads the texts in the hub's own version, or the common ones if there is no key. */
    loadTranslation: inUse.customize,
  }
  return self
})
