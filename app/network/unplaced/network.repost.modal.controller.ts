import { NetworkService } from '@/_core/network/network-service'

/** The composer does the rest: when it is done, it leads to the state above, and so the dialog closes. */
export const NetworkRepostModalController = (entriesId: string) => ({
  instanceId: NetworkService().getActive()?.instanceId,
  repostToken: entriesId,
})
