/*
 * Supplies a language picker with its options and a writable selection. Setting the selection
 * starts the change: without a session token it goes straight to I18n, and with one it is saved to
 * the profile first. The getter shows the pending choice during that save, so the picker does not
 * jump back to the old language.
 */
import { computed, ref } from 'vue'
import { I18n } from '@/_core/i18n/i18n'
import { scope } from '@/_core/kernel/scope'
import { Authentication } from '@/_core/session/authentication'
import { saveProfileAndUpdateSubscriptions } from '@/_core/settings/save-preferences'
import { chosenTag, languageChoices } from '@/_core/tenant/language-choices'

export function CavoraLanguageSwitcherController() {
  const choices = computed(() => languageChoices(scope.availableLanguages ?? []))
  /** The language that a member has chosen, while it is being saved. */
  const pending = ref<string>()

  async function changeLanguage(language: string) {
    // An empty value or the current language starts no request.
    if (!language || language === scope.language) return
    if (!Authentication().getToken()) return I18n().updateLanguage(language)
    pending.value = language
    await saveProfileAndUpdateSubscriptions(language)
    pending.value = undefined
  }

  return {
    options: computed(() =>
      choices.value.map(({ tag, language }) => ({ value: tag, name: language })),
    ),
    selectedLanguage: computed({
      get: () => pending.value ?? chosenTag(choices.value, scope.language) ?? '',
      set: changeLanguage,
    }),
    isSaving: computed(() => Boolean(pending.value)),
  }
}
