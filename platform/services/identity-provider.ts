import { localDeployment } from '../../settings/deployment.ts'
import { refuse } from '../rules/refuse.ts'
import { service } from '../rules/service.ts'

const { CAVORA_CLIENT_HOST, CAVORA_ITSME_CLIENT_ID } = localDeployment
const returnAddress = new RegExp(`^${CAVORA_CLIENT_HOST}(/[\\w-]+){3}/authentication/itsme$`)

/**
 * The external identity provider, with which people can sign in to the app. It asks for no password, and
 * signs in everybody as the demo user.
 */
export const identityProvider = service()

identityProvider.get('/oidc/authorization', (c) => {
  const { response_type, client_id, scope = '', redirect_uri = '', state } = c.req.query()
  if (response_type !== 'code' || !/\bopenid\b/.test(scope)) refuse(400, 'INVALID_REQUEST')
  if (client_id !== CAVORA_ITSME_CLIENT_ID) refuse(400, 'UNAUTHORIZED_CLIENT')
  if (!returnAddress.test(redirect_uri)) refuse(400, 'INVALID_REDIRECT_URI')
  return c.redirect(
    `${redirect_uri}?${new URLSearchParams({ code: 'linked', ...(state && { state }) })}`,
  )
})
