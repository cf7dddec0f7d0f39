import { NetworkService } from '@/_core/network/network-service'

/**
 * Returns the data for the dialog in which the user shares an entry. The composer in it closes the dialog by
 * navigating to the parent state.
 */
export const NetworkRepostModalController = (entriesId: string) => ({
  instanceId: NetworkService().getActive()?.instanceId,
  repostToken: entriesId,
})
