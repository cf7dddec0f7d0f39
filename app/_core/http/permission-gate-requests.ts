import type { HttpStep } from './request'
import { session } from './session-access'

/** The hub admits invited members only: the user is told so once, the caller fails all the same. */
export const permissionGateRequests: HttpStep = {
  failure({ status, data }) {
    if (status !== 412 || (data as { error?: string } | undefined)?.error !== 'USER_NOT_APPROVED')
      return
    session()
      .isApproved()
      .catch(() => undefined)
  },
}
