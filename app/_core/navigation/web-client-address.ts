import type { RawParams } from '@uirouter/core'
import { ENVIRONMENT } from '../config/environment'
import { joinAddress } from '../http/address'
import { withoutCredentials } from '../kernel/credentials'
import { router } from './router'

/**
 * Returns the URL of a screen in the web client, for use outside the app. The screen must not need parameters
 * of its own.
 */
export function webClientAddress(name: string) {
  const [path = ''] = router.stateService.href(name).replace('#', '').split('?')
  return joinAddress(ENVIRONMENT.api.clientUrl, path)
}

/** Returns the URL of a screen in the web client, or undefined if a required parameter is missing. */
export function webClientLink(name: string, params?: RawParams) {
  const address = router.stateService.href(name, params)
  return address ? joinAddress(ENVIRONMENT.api.clientUrl, address.replace('#', '')) : undefined
}

/** Returns the URL of the current screen in the web client, without credentials, so that it can be shared. */
export function currentWebClientAddress() {
  const { urlService } = router
  const address = new URL(ENVIRONMENT.api.clientUrl)
  const { doBootstrap: _, ...query } = withoutCredentials(urlService.search())
  address.pathname = urlService.path()
  address.search = new URLSearchParams(query).toString()
  return address.href
}
