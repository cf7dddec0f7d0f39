import { watch } from 'vue'
import { announce } from '../kernel/events'
import { service } from '../kernel/service'
import { Connection } from './connection'

declare module '../kernel/events' {
  /**
   * The events that are announced when the connection returns or is lost. Their value is the type of the
   * connection, such as "wifi".
   */
  interface AppEvents {
    online: string
    offline: string
  }
}

/**
 * Reports whether the device is online. Uploads check this before they start. The type "unknown" counts as
 * offline here, but `Connection` replaces it for phones.
 */
export const AppNetworkInformation = service('AppNetworkInformation', () => {
  const { getNetwork } = Connection()
  const isOffline = () => ['unknown', 'none'].includes(getNetwork())
  watch(isOffline, (isLost) => announce(isLost ? 'offline' : 'online', getNetwork()))
  return { getNetwork, isOffline, isOnline: () => !isOffline() }
})
