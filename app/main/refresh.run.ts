import { inBackground } from '@/_core/http/http-queue'
import { optionalResponse } from '@/_core/http/optional-response'
import { reportUnexpected } from '@/_core/http/report-unexpected'
import { announce, listen } from '@/_core/kernel/events'
import { scope } from '@/_core/kernel/scope'
import { NetworkService } from '@/_core/network/network-service'
import { ProgramsService } from '@/_core/programs/programs-service'
import { currentSession } from '@/_core/session/session-lifetime'
import { Data } from '@/_core/tenant/data'
import { readHub } from '@/_core/tenant/read-hub'

/** The shortest time (ms) between two refreshes of the hub, which send about 18 requests each. */
const refreshInterval = 600_000

/** Loads what the app would have learned from notices, and what has changed in the hub, while the phone slept. */
export function runRefresh() {
  let refreshedAt = 0

  /** Loads the hub again, with its courses and networks. Returns false if that was done a short time ago. */
  function refreshHub() {
    if (Date.now() - refreshedAt < refreshInterval) return false
    refreshedAt = Date.now()
    Data()
      .refreshTenant()
      .catch(() => (refreshedAt = 0))
    return true
  }

  async function refresh() {
    const session = currentSession()
    // Count the programmes before the hub is loaded, because that updates their number without a message.
    await optionalResponse(findNewPrograms())
    const isNewMember = await findApproval()
    if (session.isOver || isNewMember || refreshHub() || !scope.hub) return
    await NetworkService().checkPermissions(scope.hub.slug, true)
  }

  listen('changes:missed', () => inBackground(refresh()))
}

async function findNewPrograms() {
  const event = 'SYSTEM_CHAIN_NEW_EXECUTION'
  if (await ProgramsService().fetchTotalOfPendingChains()) announce(event, { event })
}

/** Returns whether the user was waiting for approval and has got it. The hub is loaded again then. */
async function findApproval() {
  if (!scope.isLogged || scope.isApproved !== false) return false
  const event = 'SYSTEM_CAVORA_PARTICIPANT_APPROVED'
  const hub = await readHub().catch(reportUnexpected)
  if (hub?.approved) announce(event, { event })
  return Boolean(hub?.approved)
}
