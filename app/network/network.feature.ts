import type { Feature } from '@/_core/feature'
import { router } from '@/_core/navigation/router'
import { networkStates } from './network.states'
import { NetworkRouteService } from './network-route-service'

// Register the type of the URL parameter that names a network. This must happen before any state that uses it
// is registered.
router.urlService.config.type('Network', NetworkRouteService)

/** The feeds of the hub's networks, their search, and the screens to read and write an entry. */
export const network: Feature = { states: networkStates }
