import { computed } from 'vue'
import { translate } from '../i18n/translate'
import { router } from '../navigation/router'

/** The outside identity provider whose identification a sign-in or sign-up continues, by its address. */
export function useExternalProvider() {
  const { provider, reference, providerError } = router.globals.params
  const hasExternalProvider = Boolean(provider && reference)

  return {
    externalProvider: computed(() => translate(`AUT.PROVIDER.${provider?.toUpperCase()}`)),
    hasExternalProvider,
    externalProviderError: Boolean(provider && providerError),
    /** They link the person there to the account here. */
    headers: hasExternalProvider
      ? { 'X-Orvn-Reference': String(reference), 'X-Orvn-Provider': String(provider) }
      : undefined,
  }
}
