import { reportUnexpected } from '../http/report-unexpected'
import { listen } from '../kernel/events'
import { createLifetime } from '../kernel/lifetime'
import { scope } from '../kernel/scope'
import { Metadata } from '../navigation/metadata'
import { router } from '../navigation/router'
import { hasUnsavedInput } from '../navigation/typing.run'
import '../session/session-scope'
import { Data } from './data'
import { sendLanguageToProfileWidget } from './profile-widget'
import './tenant-scope'

declare module '../kernel/scope' {
  interface SharedScope {
    /** The tag of the language in which the hub and its screens are shown. */
    language?: string
  }
}

/** Reloads the hub and the current screen when the language changes. */
export function runLanguageChange() {
  const changes = createLifetime()

  listen('i18n:updateLanguage', async ({ language, updateProfileWidget, isAutomatic }) => {
    const change = changes.renew()
    // Wait until a running transition has finished.
    while (router.globals.transition) {
      await router.globals.transition.promise.catch(() => undefined)
      if (change.isOver) return
    }

    scope.language = language
    if (updateProfileWidget) sendLanguageToProfileWidget(language)
    Metadata().lang({
      hub: scope.hub?.slug ?? router.globals.params.hubsSlug,
      country: scope.country ?? deviceCountry(),
      languages: (scope.availableLanguages ?? [])
        .map(({ value }) => value)
        .filter((value) => value !== language),
    })
    // Don't reload a screen if none is open yet, or if it is the sign-in form, which closes after the sign-in
    // anyway.
    const { name = '', abstract } = router.globals.current
    if (abstract || (scope.isLogged && name.includes('.authentication.'))) return
    if (isAutomatic && hasUnsavedInput()) {
      // Keep the screen, because a reload would lose what was typed. The next one opens in the new language.
      await Data().bootstrap().catch(reportUnexpected)
      return
    }
    const params = { doBootstrap: true, languagesSlug: language }
    void router.stateService.go('.', params, { location: 'replace', reload: true })
  })
}

const deviceCountry = () => navigator.language.split('-').slice(0, 2).pop()!.toLowerCase()
