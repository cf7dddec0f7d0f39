import { ENVIRONMENT } from '../config/environment'

declare global {
  interface Window {
    /** The window of the platform's profile widget. Missing in the app, which never loads this widget. */
    orvanePw?: Pick<Window, 'postMessage'>
  }
}

let wait: ReturnType<typeof setTimeout> | undefined

/** Sends the language to the profile widget. If the page doesn't have one yet, tries again every second. */
export function sendLanguageToProfileWidget(language: string) {
  clearTimeout(wait)
  const { origin } = new URL(ENVIRONMENT.components.profileWidget)
  if (window.orvanePw) window.orvanePw.postMessage(`i18n:updateLanguage:${language}`, origin)
  else wait = setTimeout(sendLanguageToProfileWidget, 1000, language)
}
