import { APP } from '../config/app'
import { answerOf } from '../http/answer-of'
import { Profile } from '../profile/profile'
import { Authentication } from '../session/authentication'
import type { TranslationLanguage } from './language-list'
import { deviceLanguage, readLanguageTag } from './language-tag'

interface Sources {
  getLanguageLocalStorage(): string | undefined
  getLanguages(): Promise<TranslationLanguage[]>
}

/** The first that tells: the profile, the address, the stored choice, the phone. */
export async function chooseLanguage(sources: Sources): Promise<string | undefined> {
  const profile = Authentication().getToken() && (await answerOf(Profile().get()))
  if (profile) return readLanguageTag(profile.defaultLanguage)

  return (
    readLanguageTag(languageOfAddress()) ??
    sources.getLanguageLocalStorage() ??
    (await defaultLanguage(sources))
  )
}

const languageOfAddress = () =>
  new URLSearchParams(/\?([^#]*)/.exec(location.hash)?.[1]).get('language')

/** The phone's language if there are texts in it; nothing as long as nobody can tell. */
export async function defaultLanguage(sources: Pick<Sources, 'getLanguages'>) {
  const device = deviceLanguage()
  // Its texts are built in: nobody has to be asked.
  if (device === APP.i18n.defaultLanguage) return device
  const languages = await answerOf(sources.getLanguages())
  if (!languages?.length) return undefined
  return languages.some(({ tag }) => tag === device) ? device : APP.i18n.defaultLanguage
}
