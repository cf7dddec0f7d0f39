import type { Feature } from '@/_core/feature'
import { router } from '@/_core/navigation/router'
import { networkStates } from './network.states'
import { NetworkRouteService } from './network-route-service'

// Must run before any state that uses this type is registered.
router.urlService.config.type('Network', NetworkRouteService)

/** The feeds of the hub's networks, their search, and the screens to read and write an entry. */
export const network: Feature = { states: networkStates }
