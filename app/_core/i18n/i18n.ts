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
    /**
     * Announced to change the language of the app. The texts, the hub and the current screen are then loaded
     * in that language.
     */
    'i18n:updateLanguage': {
      language: string
      updateProfileWidget?: boolean
      /**
       * Whether the language changes without an action of the user. The current screen then stays open if a
       * reload would lose the user's input.
       */
      isAutomatic?: boolean
    }
    /** Announced when a hub has its own version of the app's texts. The data is the key of that version. */
    'i18n:updateCustomizationKey': string
  }
}

/** Chooses and changes the language of the app. */
export const I18n = service('I18n', () => {
  const inUse = createLanguageInUse()
  /** The tag of the chosen language. undefined until one is chosen. */
  let current: string | undefined
  /** Whether the app has started in the language that the member used the last time. */
  let usesLastLanguage = false
  let storageKey = 'orvane-i18n'

  const self = {
    get: translate,
    /** Returns the languages of the translation service, sorted by tag. */
    getLanguages: createLanguageList(),

    /**
     * Starts in the language that the member used the last time, because their profile is not loaded yet.
     * Returns the tag of that language.
     */
    startInLastLanguage() {
      const tag = self.getLanguageLocalStorage()
      if (current || !tag || !Authentication().getToken()) return
      usesLastLanguage = true
      void inUse.use(tag)
      return tag
    },

    /**
     * Returns the current language, and chooses it at the first call. Never rejects. `hub` is the request for
     * the hub in the member's previous language. Once it has succeeded, that language is used, and a slow
     * profile is no longer waited for.
     */
    async getLanguage(hub?: Promise<unknown>): Promise<string> {
      if (current) return current
      const key = storageKey
      const choices = [chooseLanguage(self)]
      if (hub) choices.push(hub.then(self.getLanguageLocalStorage))
      const language = await Promise.race(choices)
      if (current) return current
      if (language) self.updateLanguage(language, undefined, key)
      else if (usesLastLanguage) void inUse.use(deviceLanguage())
      return language ?? deviceLanguage()
    },

    getLanguageLocalStorage: () => readLanguageTag(deviceStorage.getItem(storageKey)),
    setLanguageLocalStorage: (tag: string) => deviceStorage.setItem(storageKey, tag),

    /**
     * Sets the key under which the language is stored. Each hub has its own, so that the user can choose
     * another language there.
     */
    setLocalStorageKey: (key: string) => void (storageKey = key),

    /**
     * Changes the language of the app, by default to that of the phone. `currentLocalStorageKey` is the
     * storage key at the time of the choice: if the user has opened another hub since, the choice is ignored.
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

    /**
     * Changes to the language of the member's profile if that is loaded only after the app has started in
     * another language.
     */
    followProfile(defaultLanguage?: string | null) {
      const language = readLanguageTag(defaultLanguage)
      if (!language || !current || language === current) return
      self.setLanguageLocalStorage(language)
      announce('i18n:updateLanguage', { language, isAutomatic: true })
    },

    /**
     * Changes the language of the texts, but does not reload the screen. Resolves when the texts are loaded
     * or have failed to load.
     */
    async setLanguage(language: string) {
      const tag = readLanguageTag(language)
      if (!tag) return
      self.setLanguageLocalStorage(tag)
      // Don't load the texts again if they are shown already, which is possible before a language is chosen:
      // the app then uses that of the phone.
      const isAlreadyShown = !current && inUse.isComplete(tag)
      current = tag
      if (!isAlreadyShown) await inUse.use(tag)
    },

    /** Changes to the language in a URL, if the translation service has texts in it. */
    async setLanguageFromParam(language: string) {
      const before = current
      if (language === before && inUse.isComplete(language)) return
      const languages = await self.getLanguages()
      const isListed = languages.some(({ tag }) => tag === language)
      if (isListed && current === before) await self.setLanguage(language)
    },

    /**
     * Shows the texts in the language of the phone until a language is chosen. English needs no request,
     * because its texts are built in.
     */
    async setDefaultLanguage() {
      const language = await defaultLanguage(self)
      if (!language || language === APP.i18n.defaultLanguage || current || usesLastLanguage) return
      await inUse.use(language)
    },

    /**
     * Loads the hub's own version of the texts, which has the given key, or the common texts if there is no
     * key.
     */
    loadTranslation: inUse.customize,
  }
  return self
})
