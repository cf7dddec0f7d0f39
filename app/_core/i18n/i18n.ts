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
    /** The app goes on in another language: texts, hub and screen. */
    'i18n:updateLanguage': {
      language: string
      updateProfileWidget?: boolean
      /** Nobody has asked for it just now: what is being typed on the open screen stays. */
      isUnasked?: boolean
    }
    /** The hub words the texts in its own way. */
    'i18n:updateCustomizationKey': string
  }
}

/** Which language the app speaks. */
export const I18n = service('I18n', () => {
  const inUse = createLanguageInUse()
  /** Nothing until somebody has chosen; then for the whole run. */
  let current: string | undefined
  /** Another one may be in use until then. */
  let isExpected = false
  let storageKey = 'orvane-i18n'

  const self = {
    get: translate,
    /** What the translation service offers, by tag. */
    getLanguages: createLanguageList(),

    /** What a member spoke last: until the choice is known, requests and texts go on in it. */
    expectLanguage() {
      const tag = self.getLanguageLocalStorage()
      if (current || !tag || !Authentication().getToken()) return
      isExpected = true
      void inUse.use(tag)
      return tag
    },

    /**
     * The current language; whoever asks first has it chosen. It always settles. Who has read the hub in
     * the expected language waits no longer for a slow profile.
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

    /** Each hub remembers a language of its own. */
    setLocalStorageKey: (key: string) => void (storageKey = key),

    /**
     * Goes on in another language, without one in that of the phone. A choice that was made for the
     * storage key of another hub comes too late.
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

    /** For a profile that comes when the app has begun to speak the language of the last time. */
    followProfile(defaultLanguage?: string | null) {
      const language = readLanguageTag(defaultLanguage)
      if (!language || !current || language === current) return
      self.setLanguageLocalStorage(language)
      announce('i18n:updateLanguage', { language, isUnasked: true })
    },

    /** Changes the texts alone; the screen stays as it is. Settles when they are there, or fail. */
    async setLanguage(language: string) {
      const tag = readLanguageTag(language)
      if (!tag) return
      self.setLanguageLocalStorage(tag)
      // Where nobody had chosen, the phone's own language may be there already.
      const isThere = !current && inUse.isComplete(tag)
      current = tag
      if (!isThere) await inUse.use(tag)
    },

    /** Takes up the language of an address, if there are texts in it. */
    async setLanguageFromParam(language: string) {
      const before = current
      if (language === before && inUse.isComplete(language)) return
      const languages = await self.getLanguages()
      const isListed = languages.some(({ tag }) => tag === language)
      if (isListed && current === before) await self.setLanguage(language)
    },

    /** Speaks the language of the phone until somebody has chosen. English is built in. */
    async setDefaultLanguage() {
      const language = await defaultLanguage(self)
      if (!language || language === APP.i18n.defaultLanguage || current || isExpected) return
      await inUse.use(language)
    },

    /** Takes the texts as a hub words them; without a key the common ones. */
    loadTranslation: inUse.customize,
  }
  return self
})
