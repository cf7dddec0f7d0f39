import { currentScreen } from '@/_core/navigation/router'
import { useScreenTitle } from '@/_core/navigation/screen-title'
import { networkForParam } from './network-route-service'

export function NetworkEntriesCreateController() {
  const { networkId, repostToken, entriesId } = currentScreen.value.params
  useScreenTitle('CREATE_ENTRY')

  return {
    instanceId: networkForParam(networkId)?.instanceId,
    repostToken: (repostToken || entriesId || undefined) as string | undefined,
  }
}
