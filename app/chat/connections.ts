import { ENVIRONMENT } from '@/_core/config/environment'
import { NetworkService } from '@/_core/network/network-service'
import { IO } from '@/_core/realtime/io'
import { IO_CONSTANTS } from '@/_core/realtime/io-constants'

/** The end of the session closes them. */
export function openConnections() {
  const isLogged = ENVIRONMENT.name === 'DEVELOPMENT'
  const networks = NetworkService().getNetworksInstancesId()

  IO()
    .debug(isLogged)
    .context(IO_CONSTANTS.contexts.social, networks)
    .connect()
    .catch(() => undefined)
}
