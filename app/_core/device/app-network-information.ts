import { watch } from 'vue'
import { announce } from '../kernel/events'
import { service } from '../kernel/service'
import { Connection } from './connection'

declare module '../kernel/events' {
  /** Both events have the type of the connection as their data. */
  interface AppEvents {
    online: string
    offline: string
  }
}

/** The connection as uploads check it before they start: an unknown type counts as offline. */
export const AppNetworkInformation = service('AppNetworkInformation', () => {
  const { getNetwork } = Connection()
  const isOffline = () => ['unknown', 'none'].includes(getNetwork())
  watch(isOffline, (isLost) => announce(isLost ? 'offline' : 'online', getNetwork()))
  return { getNetwork, isOffline, isOnline: () => !isOffline() }
})
