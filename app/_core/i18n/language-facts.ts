import { APP } from '../config/app'
import { OrvaneTranslate } from '../data/small-services'
import { hasText } from '../http/expectations'
import { service } from '../kernel/service'
import { defaultLanguage } from './choose-language'
import { I18n } from './i18n'
import type { TranslationLanguage } from './language-list'

/* Helpers about the languages of the translation service. No screen uses them. */

export const I18N = {
  events: {
    updateLanguage: 'i18n:updateLanguage',
    updateCustomizationKey: 'i18n:updateCustomizationKey',
  },
  localStorage: 'orvane-i18n',
  availableLanguages: ['de', 'en', 'fr', 'nl', 'pt', 'ru'],
}

export { deviceLanguage as getLanguageDevice } from './language-tag'

/** Returns the phone's language if the translation service has texts in it, or else the default language. */
export const getDefaultLanguage = async () =>
  (await defaultLanguage(I18n())) ?? APP.i18n.defaultLanguage

export const checkAcceptLanguage = (tag: string) => I18N.availableLanguages.includes(tag)

export const getAcceptLanguage = (tag: string, otherwise = APP.i18n.defaultLanguage) =>
  checkAcceptLanguage(tag) ? tag : otherwise

export const getLanguageCodes = async () => (await I18n().getLanguages()).map(({ tag }) => tag)

/**
 * Returns the translation service's record of the current language, or that of the default language if the
 * current one is not in `availableLanguages`. Returns undefined if the service has no such record.
 */
export async function getCurrentLanguage(otherwise?: string) {
  const accepted = getAcceptLanguage(await I18n().getLanguage(), otherwise)
  return (await I18n().getLanguages()).find(({ tag }) => tag === accepted)
}

/** Returns the code of the flag that stands for a language. Rejects if there is none. */
export async function getFlagByLanguageTag(language: string) {
  const flag = (await I18n().getLanguages()).findLast(({ tag }) => tag === language)?.flag
  return flag || Promise.reject()
}

export const getFlag = async () => getFlagByLanguageTag(await I18n().getLanguage())

/**
 * The languages of the translation service in its own order, each with its name and the first part of its
 * tag.
 */
export const Languages = service('Languages', async () => {
  const list = OrvaneTranslate().all('language').identifiedBy(hasText('tag'))
  const languages = await list.getList<TranslationLanguage>().catch(() => [])
  return languages.map(({ language, tag }) => ({ language, tag: tag.split('-')[0]! }))
})
