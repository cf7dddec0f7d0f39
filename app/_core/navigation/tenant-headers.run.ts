import { followScreen } from '../http/tenant-headers'
import { router } from './router'

/** An address may lead to another country or language than the bootstrap found. */
export const runTenantHeaders = () =>
  router.transitionService.onSuccess({}, (change) => followScreen(change.params()))
