import { ENVIRONMENT } from '../../config/environment'
import { service } from '../../kernel/service'
import { deviceStorage } from '../../kernel/storage'
import { webClientAddress } from '../../navigation/web-client-address'

const { client_id, response_type, scope, urls } = ENVIRONMENT.itsme

/** The phone may end the app while its user is at the provider. */
const storageKey = 'itsme-state'

/** An outside identity provider, where people prove with their phone who they are. */
export const Itsme = service('Itsme', () => {
  const self = {
    /** Where the provider sends the user back. It must be the same in every step. */
    getReturnUrl: () => webClientAddress('app.authentication.itsme.home'),

    /** Opens the provider's page outside the app, which its answer opens again. */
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

    /** Whether a return belongs to the last log-in that was begun here. It does so once. */
    takeUp(state?: string) {
      const isOwn = Boolean(state) && state === deviceStorage.getItem(storageKey)
      if (isOwn) deviceStorage.removeItem(storageKey)
      return isOwn
    },
  }
  return self
})
