import { ENVIRONMENT } from '../config/environment'
import { withoutCredentials } from '../kernel/credentials'
import { ErrorReports } from '../reports/error-reports'
import { isOnService, joinAddress } from './address'
import { type HttpFailure, type HttpStep, NonsenseFailure, type Request } from './request'

const reported = [400, 409, 412, 500]
const tokenGrant = joinAddress(ENVIRONMENT.api.authorizationV1, 'oauth/token')

/** Tells the error-report service of failures that point to a fault of the app or a service. */
export const apiErrorReport: HttpStep = {
  failure(failure) {
    const { status, request } = failure
    if (!status || !reported.includes(status) || request.skipErrors?.includes(status)) return
    // A wrong password is no fault.
    if (status === 400 && isOnService(request.url, tokenGrant)) return
    ErrorReports().notify(describe(failure))
  },
}

/** A step has failed at a request, which therefore never left. */
export function reportUnsent(request: Request) {
  // Whoever has a say in its end looks after it.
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
    // Who is asked about, such as on the sign-up form, is nobody else's business.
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
      ...(failure instanceof NonsenseFailure && { reason: failure.message }),
    },
  } as const
}
