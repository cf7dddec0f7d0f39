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

/** Returns the phone's language if it has texts, or else the default. */
export const getDefaultLanguage = async () =>
  (await defaultLanguage(I18n())) ?? APP.i18n.defaultLanguage

export const checkAcceptLanguage = (tag: string) => I18N.availableLanguages.includes(tag)

export const getAcceptLanguage = (tag: string, otherwise = APP.i18n.defaultLanguage) =>
  checkAcceptLanguage(tag) ? tag : otherwise

export const getLanguageCodes = async () => (await I18n().getLanguages()).map(({ tag }) => tag)

/**
 * Returns the record of the chosen language if it is accepted, or else that of the default. Returns undefined
 * if the language is not listed.
 */
export async function getCurrentLanguage(otherwise?: string) {
  const accepted = getAcceptLanguage(await I18n().getLanguage(), otherwise)
  return (await I18n().getLanguages()).find(({ tag }) => tag === accepted)
}

/** Rejects if the language has no flag. */
export async function getFlagByLanguageTag(language: string) {
  const flag = (await I18n().getLanguages()).findLast(({ tag }) => tag === language)?.flag
  return flag || Promise.reject()
}

export const getFlag = async () => getFlagByLanguageTag(await I18n().getLanguage())

/** The names of the languages in the service's order, each with the first part of its tag. */
export const Languages = service('Languages', async () => {
  const list = OrvaneTranslate().all('language').identifiedBy(hasText('tag'))
  const languages = await list.getList<TranslationLanguage>().catch(() => [])
  return languages.map(({ language, tag }) => ({ language, tag: tag.split('-')[0]! }))
})
