import { watch } from 'vue'
import { announce } from '../kernel/events'
import { service } from '../kernel/service'
import { Connection } from './connection'

declare module '../kernel/events' {
  /** Each with the type of the connection. */
  interface AppEvents {
    online: string
    offline: string
  }
}

/** What uploads ask before they start: a connection that nobody knows counts as none. */
export const AppNetworkInformation = service('AppNetworkInformation', () => {
  const { getNetwork } = Connection()
  const isOffline = () => ['unknown', 'none'].includes(getNetwork())
  watch(isOffline, (isLost) => announce(isLost ? 'offline' : 'online', getNetwork()))
  return { getNetwork, isOffline, isOnline: () => !isOffline() }
})
