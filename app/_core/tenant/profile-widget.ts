import { ENVIRONMENT } from '../config/environment'

declare global {
  interface Window {
    /** The window of the profile widget, on a page that contains one. */
    orvanePw?: Pick<Window, 'postMessage'>
  }
}

let wait: ReturnType<typeof setTimeout> | undefined

/** Sends the language to the profile widget, as soon as the page contains one. */
export function sendLanguageToProfileWidget(language: string) {
  clearTimeout(wait)
  const { origin } = new URL(ENVIRONMENT.components.profileWidget)
  if (window.orvanePw) window.orvanePw.postMessage(`i18n:updateLanguage:${language}`, origin)
  else wait = setTimeout(sendLanguageToProfileWidget, 1000, language)
}
