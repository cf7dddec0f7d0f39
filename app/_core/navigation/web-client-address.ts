import type { RawParams } from '@uirouter/core'
import { ENVIRONMENT } from '../config/environment'
import { joinAddress } from '../http/address'
import { withoutCredentials } from '../kernel/credentials'
import { router } from './router'

/** Where a screen without parameters of its own lies in the web client, for those outside the app. */
export function webClientAddress(name: string) {
  const [path = ''] = router.stateService.href(name).replace('#', '').split('?')
  return joinAddress(ENVIRONMENT.api.clientUrl, path)
}

/** The same for a screen with parameters; nothing when one is missing that it needs. */
export function webClientLink(name: string, params?: RawParams) {
  const address = router.stateService.href(name, params)
  return address ? joinAddress(ENVIRONMENT.api.clientUrl, address.replace('#', '')) : undefined
}

/** The same for the screen that is shown, to be sent to others: it lets nobody in. */
export function currentWebClientAddress() {
  const { urlService } = router
  const address = new URL(ENVIRONMENT.api.clientUrl)
  const { doBootstrap: _, ...query } = withoutCredentials(urlService.search())
  address.pathname = urlService.path()
  address.search = new URLSearchParams(query).toString()
  return address.href
}
