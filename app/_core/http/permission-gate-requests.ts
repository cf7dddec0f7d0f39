import { announce } from '../kernel/events'
import { isRecord } from '../kernel/fields'
import type { HttpStep } from './request'

declare module '../kernel/events' {
  interface AppEvents {
    /** Announced when a service has refused a request because the hub has not approved the user. */
    'http:notApproved': void
  }
}

/**
 * Announces that the hub admits only approved members, so that the app can show a notice. The request still
 * fails.
 */
export const permissionGateRequests: HttpStep = {
  failure({ status, data }) {
    if (status === 412 && isRecord(data) && data.error === 'USER_NOT_APPROVED') {
      announce('http:notApproved')
    }
  },
}
