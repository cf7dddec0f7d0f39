import { ENVIRONMENT } from '../config/environment'
import { joinAddress } from '../http/address'
import { router } from './router'

/** Where a screen without parameters of its own lies in the web client, for those outside the app. */
export function webClientAddress(name: string) {
  const [path = ''] = router.stateService.href(name).replace('#', '').split('?')
  return joinAddress(ENVIRONMENT.api.clientUrl, path)
}
