import { announce } from '../kernel/events'
import { isRecord } from '../kernel/fields'
import type { HttpStep } from './request'

declare module '../kernel/events' {
  interface AppEvents {
    /** A service has rejected a request because the hub has not approved the user as a member. */
    'http:notApproved': void
  }
}

/**
 * Announces the event "http:notApproved" if a request fails because the hub has not approved the user as a
 * member. The app then shows a notice.
 */
export const permissionGateRequests: HttpStep = {
  failure({ status, data }) {
    if (status === 412 && isRecord(data) && data.error === 'USER_NOT_APPROVED') {
      announce('http:notApproved')
    }
  },
}
