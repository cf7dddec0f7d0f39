import { Rejection, RejectType } from '@uirouter/core'
import { HttpFailure } from '../http/request'
import { reportFault } from '../reports/report-fault'

/** A change of screens that gives way to another has not failed. */
export const isFailedChange = (outcome: unknown) =>
  !(outcome instanceof Rejection) || [RejectType.ERROR, RejectType.INVALID].includes(outcome.type)

/** The failure of a service is the client's to tell. */
export function reportFailedChange(failure: unknown) {
  if (!isFailedChange(failure)) return
  // Its own text names screens with their parameters, of which some are secret.
  const cause: unknown = failure instanceof Rejection ? failure.detail : failure
  const isFault = typeof cause === 'string' || cause instanceof Error
  if (isFault && !(cause instanceof HttpFailure)) reportFault(cause, 'change of screens')
}
