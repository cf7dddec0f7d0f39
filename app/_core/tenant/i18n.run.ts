import { loadMoreEnglish } from '../i18n/english'
import { I18n } from '../i18n/i18n'
import { listen } from '../kernel/events'
import { prefetch } from '../kernel/prefetch'
import { router } from '../navigation/router'

/** Keeps the texts in the language that the user, the hub or the URL selects. */
export function runI18n() {
  const { setLanguage, loadTranslation, setLanguageFromParam, setDefaultLanguage } = I18n()

  listen('i18n:updateLanguage', ({ language }) => void setLanguage(language))
  listen('i18n:updateCustomizationKey', (key) => void loadTranslation(key))
  router.transitionService.onSuccess({}, (change) => {
    void setLanguageFromParam(change.params().languagesSlug)
  })
  void setDefaultLanguage()
  prefetch(loadMoreEnglish)
}
