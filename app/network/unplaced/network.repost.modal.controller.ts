import { NetworkService } from '@/_core/network/network-service'

/** When the composer is done, it navigates to the parent state, which closes the dialog. */
export const NetworkRepostModalController = (entriesId: string) => ({
  instanceId: NetworkService().getActive()?.instanceId,
  repostToken: entriesId,
})
