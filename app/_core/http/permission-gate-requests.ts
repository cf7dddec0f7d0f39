import { announce } from '../kernel/events'
import { isRecord } from '../kernel/fields'
import type { HttpStep } from './request'

declare module '../kernel/events' {
  interface AppEvents {
    /** A service has refused a user whom the hub has not approved. */
    'http:notApproved': void
  }
}

/** The hub admits invited members only: the user is told so once, the caller fails all the same. */
export const permissionGateRequests: HttpStep = {
  failure({ status, data }) {
    if (status === 412 && isRecord(data) && data.error === 'USER_NOT_APPROVED') {
      announce('http:notApproved')
    }
  },
}
