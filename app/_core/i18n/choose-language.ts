import { APP } from '../config/app'
import { optionalResponse } from '../http/optional-response'
import { Profile } from '../profile/profile'
import { Authentication } from '../session/authentication'
import type { TranslationLanguage } from './language-list'
import { deviceLanguage, readLanguageTag } from './language-tag'

interface Sources {
  getLanguageLocalStorage(): string | undefined
  getLanguages(): Promise<TranslationLanguage[]>
}

/**
 * Returns the language of a member's profile, or undefined if it has none. Without a profile, returns that of
 * the URL, the stored choice or the phone.
 */
export async function chooseLanguage(sources: Sources): Promise<string | undefined> {
  const profile = Authentication().getToken() && (await optionalResponse(Profile().get()))
  if (profile) return readLanguageTag(profile.defaultLanguage)

  return (
    readLanguageTag(languageOfAddress()) ??
    sources.getLanguageLocalStorage() ??
    (await defaultLanguage(sources))
  )
}

const languageOfAddress = () =>
  new URLSearchParams(/\?([^#]*)/.exec(location.hash)?.[1]).get('language')

/**
 * Returns the phone's language if the translation service has texts in it, or else the default language.
 * Returns undefined if the list of languages cannot be loaded.
 */
export async function defaultLanguage(sources: Pick<Sources, 'getLanguages'>) {
  const device = deviceLanguage()
  // Don't load the list of languages for the default language, because its texts are built in.
  if (device === APP.i18n.defaultLanguage) return device
  const languages = await optionalResponse(sources.getLanguages())
  if (!languages?.length) return undefined
  return languages.some(({ tag }) => tag === device) ? device : APP.i18n.defaultLanguage
}
