import { reportUnexpected } from '@/_core/http/report-unexpected'
import { announce, listen } from '@/_core/kernel/events'
import { scope } from '@/_core/kernel/scope'
import { router } from '@/_core/navigation/router'
import { Programs } from '@/_core/programs/programs'
import { PROGRAMS_CONSTANTS } from '@/_core/programs/programs-constants'
import { ProgramsService } from '@/_core/programs/programs-service'
import { onSession } from '@/_core/session/session-events'

const count = () => void ProgramsService().fetchTotalOfPendingChains()

/** Updates the number of pending programmes whenever it may have changed. */
export function runPendingCount() {
  listen('bootstrap:completed', () => {
    const tenantToken = scope.hub?.settings?.pulsaroTenantIntegration
    if (tenantToken) void ProgramsService().setupChainTotalListener(String(tenantToken))
  })
  listen(PROGRAMS_CONSTANTS.programCompleted, count)

  // After an invitation was accepted, update the number when the next screen opens. The new programmes are
  // available by then.
  const invitation = onSession('invite:code', () => {
    invitation.off()
    router.transitionService.onSuccess({}, count, { invokeLimit: 1 })
  })

  listen('authentication:logged:in', () =>
    Programs()
      .countList()
      .then(({ count }) => announce('programs-count-list', count ?? 0))
      .catch(reportUnexpected),
  )
}
