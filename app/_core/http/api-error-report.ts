import { ENVIRONMENT } from '../config/environment'
import { withoutCredentials } from '../kernel/credentials'
import { ErrorReports } from '../reports/error-reports'
import { isOnService, joinAddress } from './address'
import { type HttpFailure, type HttpStep, InvalidResponseFailure, type Request } from './request'

const reportedStatuses = [400, 409, 412, 500]
const tokenEndpoint = joinAddress(ENVIRONMENT.api.authorizationV1, 'oauth/token')

/** Reports failed requests that point to an error in the app or a service. */
export const apiErrorReport: HttpStep = {
  failure(failure) {
    const { status, request } = failure
    if (!status || !reportedStatuses.includes(status) || request.skipErrors?.includes(status))
      return
    // Don't report a 400 from the endpoint that issues tokens: the user has only entered a wrong password.
    if (status === 400 && isOnService(request.url, tokenEndpoint)) return
    ErrorReports().notify(describe(failure))
  },
}

/**
 * Sends an error report for a request that never reached the network, because the app failed while preparing
 * it.
 */
export function reportUnsentRequest(request: Request) {
  // Don't report requests with a timeout or an abort signal of their own: their callers handle the failure.
  if (request.timeout || request.signal) return
  ErrorReports().notify({
    name: 'API Failure',
    message: 'Request Error',
    groupingHash: 'apiRequestError',
    severity: 'warning',
    metadata: {
      request: {
        ...describeRequest(request),
        headers: withoutCredentials(Object.fromEntries(request.headers)),
        location: globalThis.location?.hash.slice(1),
      },
    },
  })
}

function describeRequest({ method, params, data, url }: Request) {
  return {
    method,
    // Hide the query parameters of requests that check whether a user exists. They contain personal data,
    // such as the email address from the sign-up form.
    params: url.endsWith('/exists') ? 'HIDDEN PARAMS' : params,
    payload: data ? 'HIDDEN PAYLOAD' : 'NO PAYLOAD',
    url: withoutCredentials(url),
  }
}

function describe(failure: HttpFailure) {
  const { status, request, data } = failure
  const url = withoutCredentials(request.url)
  const headers = withoutCredentials(Object.fromEntries(request.headers))
  return {
    message: url,
    context: `${url}-${status}`,
    severity: 'warning',
    metadata: {
      headers: Object.keys(headers).length > 0 ? JSON.stringify(headers) : 'NO HEADER',
      location: '?',
      ...describeRequest(request),
      data: data ? JSON.stringify(withoutCredentials(data)) : 'NO DATA',
      ...(failure instanceof InvalidResponseFailure && { reason: failure.message }),
    },
  } as const
}
