import { reportUnexpected } from '@/_core/http/report-unexpected'
import { listen } from '@/_core/kernel/events'
import { NetworkService } from '@/_core/network/network-service'
import { Programs } from '@/_core/programs/programs'
import { ProgramsService } from '@/_core/programs/programs-service'
import { Data } from '@/_core/tenant/data'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** Updates the app at once when the user's account, networks or programmes have changed. */
export function runSystemEvents() {
  listen('SYSTEM_CAVORA_PARTICIPANT_APPROVED', () => {
    FeedbackNotifications().success('YOUR_ACCOUNT_HAVE_BEEN_APPROVED')
    // Load the hub again after the user's account was approved, because approved members may see more of it.
    Data().reloadTenant().catch(reportUnexpected)
  })
  listen('SYSTEM_SOCIAL_INVITED', () => NetworkService().reloadPermissions())
  listen('SYSTEM_CHAIN_NEW_EXECUTION', () => {
    Programs().notify()
    void ProgramsService().fetchTotalOfPendingChains()
    FeedbackNotifications().success('PULSARO.NOTIFICATION.NEW_PROGRAM_AVAILABLE')
  })
}
