import { ENVIRONMENT } from '../config/environment'

declare global {
  interface Window {
    /** The window of the profile widget, on a page that holds one. */
    orvanePw?: Pick<Window, 'postMessage'>
  }
}

let wait: ReturnType<typeof setTimeout> | undefined

/** Tells the profile widget the latest language, as soon as the page holds one. */
export function tellProfileWidget(language: string) {
  clearTimeout(wait)
  const { origin } = new URL(ENVIRONMENT.components.profileWidget)
  if (window.orvanePw) window.orvanePw.postMessage(`i18n:updateLanguage:${language}`, origin)
  else wait = setTimeout(tellProfileWidget, 1000, language)
}
