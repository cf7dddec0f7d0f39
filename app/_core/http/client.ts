import { apiErrorReport, reportUnsentRequest } from './api-error-report'
import { AuthenticationInterceptor } from './authentication-interceptor'
import type { CheckedClient } from './checked-client'
import { HttpProviderInterceptor } from './http-provider-interceptor'
import { HttpQueue } from './http-queue'
import { rejectLateResponses } from './late-responses'
import { ModelFactoryInterceptor } from './model-factory-interceptor'
import { permissionGateRequests } from './permission-gate-requests'
import {
  HttpFailure,
  type HttpResponse,
  type HttpStep,
  type Request,
  type RequestOptions,
} from './request'
import { responseCheck } from './response-check'
import { retryRequests } from './retry-requests'
import { setHeader } from './set-header'
import { templateFallback } from './template-fallback'
import { transport } from './transport'

/**
 * The steps that process every request before it is sent, in this order. Its response or failure then passes
 * the same steps in reverse order.
 */
const steps: HttpStep[] = [
  AuthenticationInterceptor,
  rejectLateResponses,
  apiErrorReport,
  templateFallback,
  retryRequests,
  permissionGateRequests,
  HttpQueue,
  ModelFactoryInterceptor,
  HttpProviderInterceptor,
  // `responseCheck` must be the last step, so that it is the first to see a response. All other steps then
  // treat a response with an unexpected body as a failure.
  responseCheck,
]
const responseSteps = [...steps].reverse()

/** The headers that every request to a service has, unless it overrides them. */
export const commonHeaders: Record<string, string> = {
  Accept: 'application/json, text/plain, */*',
}

/** Every request to a service goes through this client. */
export const http = {
  request: send,
  get: (url: string, options?: RequestOptions) => send({ ...options, method: 'GET', url }),
  post: (url: string, data: unknown, options?: RequestOptions) =>
    send({ ...options, method: 'POST', url, data }),
  put: (url: string, data: unknown, options?: RequestOptions) =>
    send({ ...options, method: 'PUT', url, data }),
} as CheckedClient

async function send(options: RequestOptions): Promise<HttpResponse> {
  const request = await runRequestSteps(createRequest(options))
  let answer: HttpResponse | undefined
  let failure: unknown
  try {
    answer = await transport.send(request)
  } catch (error) {
    failure = error
  }
  for (const step of responseSteps) {
    try {
      if (answer) answer = step.answer?.(answer) ?? answer
      // Don't pass the failure of a retry to the remaining steps. A retry is a request of its own, so all
      // steps have already handled its failure.
      else if (failure instanceof HttpFailure && failure.request === request) {
        answer = (await step.failure?.(failure, http)) ?? undefined
      }
    } catch (error) {
      answer = undefined
      failure = error
    }
  }
  if (answer) return answer
  throw failure
}

function createRequest({
  method = 'GET',
  url = '',
  headers = {},
  ...options
}: RequestOptions): Request {
  const sent = new Headers(commonHeaders)
  const given = headers instanceof Headers ? [...headers] : Object.entries(headers)
  for (const [name, value] of given) {
    if (value === null) sent.delete(name)
    else if (value !== undefined) setHeader(sent, name, value)
  }
  return { ...options, method, url, headers: sent }
}

async function runRequestSteps(request: Request) {
  try {
    for (const step of steps) if (step.request) request = await step.request(request)
    return request
  } catch (error) {
    reportUnsentRequest(request)
    throw error
  }
}
