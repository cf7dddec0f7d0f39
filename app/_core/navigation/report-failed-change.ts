import { Rejection, RejectType } from '@uirouter/core'
import { HttpFailure } from '../http/request'
import { reportFault } from '../reports/report-fault'

/** A change of screens that gives way to another has not failed; a service's failure is the client's to tell. */
export function reportFailedChange(failure: unknown) {
  const isRejection = failure instanceof Rejection
  if (isRejection && ![RejectType.ERROR, RejectType.INVALID].includes(failure.type)) return
  // Its own text names screens with their parameters, of which some are secret.
  const cause: unknown = isRejection ? failure.detail : failure
  const isFault = typeof cause === 'string' || cause instanceof Error
  if (isFault && !(cause instanceof HttpFailure)) reportFault(cause, 'change of screens')
}
