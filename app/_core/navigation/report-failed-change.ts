import { Rejection, RejectType } from '@uirouter/core'
import { HttpFailure } from '../http/request'
import { reportFault } from '../reports/report-fault'

/** Whether a transition has failed. One that was replaced by another transition has not failed. */
export const isFailedChange = (outcome: unknown) =>
  !(outcome instanceof Rejection) || [RejectType.ERROR, RejectType.INVALID].includes(outcome.type)

/** Reports a failed transition. Failed requests are left out: the HTTP client reports them. */
export function reportFailedChange(failure: unknown) {
  if (!isFailedChange(failure)) return
  // Report only the cause: a rejection's message contains the screen's parameters, and some are secret.
  const cause: unknown = failure instanceof Rejection ? failure.detail : failure
  const isFault = typeof cause === 'string' || cause instanceof Error
  if (isFault && !(cause instanceof HttpFailure)) reportFault(cause, 'change of screens')
}
