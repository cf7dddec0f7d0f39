import { service } from '../kernel/service'
import { Connection } from './connection'

/** What uploads ask before they start: a connection that nobody knows counts as none. */
export const AppNetworkInformation = service('AppNetworkInformation', () => {
  const getNetwork = () => Connection().getNetwork()
  const isOffline = () => ['unknown', 'none'].includes(getNetwork())
  return { getNetwork, isOffline, isOnline: () => !isOffline() }
})
