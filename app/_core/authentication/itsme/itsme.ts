import { ENVIRONMENT } from '../../config/environment'
import { service } from '../../kernel/service'
import { webClientAddress } from '../../navigation/web-client-address'

const { client_id, response_type, scope, urls } = ENVIRONMENT.itsme

/** An outside identity provider, where people prove with their phone who they are. */
export const Itsme = service('Itsme', () => {
  const self = {
    /** Where the provider sends the user back. It must be the same in every step. */
    getReturnUrl: () => webClientAddress('app.authentication.itsme.home'),

    /** Opens the provider's page outside the app, which its answer opens again. */
    login() {
      const address = new URL(urls.authorization)
      const redirect_uri = self.getReturnUrl()
      for (const [name, value] of Object.entries({
        response_type,
        client_id,
        scope,
        redirect_uri,
      })) {
        address.searchParams.set(name, value)
      }
      window.open(address, '_blank')
    },
  }
  return self
})
