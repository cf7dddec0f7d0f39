import { ENVIRONMENT } from '../../config/environment'
import { service } from '../../kernel/service'
import { deviceStorage } from '../../kernel/storage'
import { webClientAddress } from '../../navigation/web-client-address'

const { client_id, response_type, scope, urls } = ENVIRONMENT.itsme

/**
 * The storage key for the id of a started sign-in. It is stored on the device, because the phone may
 * close the app while the user is on the provider's page.
 */
const storageKey = 'itsme-state'

/** An external identity provider, where people confirm their identity with their phone. */
export const Itsme = service('Itsme', () => {
  const self = {
    /** The redirect URL. It must be the same when the sign-in starts and when its code is exchanged. */
    getReturnUrl: () => webClientAddress('app.authentication.itsme.home'),

    /** Opens the provider's page outside the app. Its redirect opens the app again. */
    login() {
      const address = new URL(urls.authorization)
      const redirect_uri = self.getReturnUrl()
      const state = crypto.randomUUID()
      deviceStorage.setItem(storageKey, state)
      for (const [name, value] of Object.entries({
        response_type,
        client_id,
        scope,
        redirect_uri,
        state,
      })) {
        address.searchParams.set(name, value)
      }
      window.open(address, '_blank')
    },

    /** Whether a redirect belongs to the latest sign-in from this device. True only once per sign-in. */
    consumeState(state?: string) {
      const isOwn = Boolean(state) && state === deviceStorage.getItem(storageKey)
      if (isOwn) deviceStorage.removeItem(storageKey)
      return isOwn
    },
  }
  return self
})
