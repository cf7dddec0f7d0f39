import { computed } from 'vue'
import { translate } from '../i18n/translate'
import { router } from '../navigation/router'

/** Reads from the URL which external identity provider sent the user to the sign-in or sign-up form. */
export function useExternalProvider() {
  const { provider, reference, providerError } = router.globals.params
  const hasExternalProvider = Boolean(provider && reference)

  return {
    externalProvider: computed(() => translate(`AUT.PROVIDER.${provider?.toUpperCase()}`)),
    hasExternalProvider,
    externalProviderError: Boolean(provider && providerError),
    /** Request headers that link the user's identity at the provider to their account. */
    headers: hasExternalProvider
      ? { 'X-Orvn-Reference': String(reference), 'X-Orvn-Provider': String(provider) }
      : undefined,
  }
}
