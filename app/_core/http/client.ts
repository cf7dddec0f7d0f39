import axios, { AxiosError, type AxiosInstance } from 'axios'
import { answerCheck } from './answer-check'
import { apiErrorReport, reportUnsent } from './api-error-report'
import { AuthenticationInterceptor } from './authentication-interceptor'
import type { CheckedClient } from './checked-client'
import { endOfPatience } from './end-of-patience'
import { endOfSession } from './end-of-session'
import { HttpProviderInterceptor } from './http-provider-interceptor'
import { HttpQueue } from './http-queue'
import { ModelFactoryInterceptor } from './model-factory-interceptor'
import { permissionGateRequests } from './permission-gate-requests'
import { HttpFailure, type HttpStep, type Request } from './request'
import { retryRequests } from './retry-requests'
import { templateFallback } from './template-fallback'

/** Requests pass the steps in this order, answers and failures in reverse. */
const chain: HttpStep[] = [
  AuthenticationInterceptor,
  endOfSession,
  apiErrorReport,
  templateFallback,
  retryRequests,
  permissionGateRequests,
  HttpQueue,
  ModelFactoryInterceptor,
  HttpProviderInterceptor,
  endOfPatience,
  // The first to see an answer: to all others, nonsense is a failure.
  answerCheck,
]

/** Every request to a service goes through this client. */
export const http: CheckedClient = createClient()

function createClient(): AxiosInstance {
  const client = axios.create({
    // Lists repeat their name: data=BIOGRAPHY&data=CONTACTS.
    paramsSerializer: { indexes: null },
  })
  client.interceptors.response.use(undefined, (error) => Promise.reject(toFailure(error)))

  // The client runs request handlers from the last added to the first, answer handlers as added.
  for (const step of [...chain].reverse()) {
    if (step.request) client.interceptors.request.use((request) => pass(step, request))
    client.interceptors.response.use(step.answer, async (failure) => {
      // A step that broke has no request to speak of: its error goes straight to the caller.
      const answer = failure instanceof HttpFailure && (await step.failure?.(failure, client))
      if (answer) return answer
      throw failure
    })
  }
  return client
}

async function pass(step: HttpStep, request: Request) {
  try {
    return await step.request!(request)
  } catch (error) {
    reportUnsent(request)
    throw error
  }
}

function toFailure(error: unknown) {
  if (!(error instanceof AxiosError) || !error.config) return error
  const { message, config, response } = error
  return new HttpFailure(message, config, response?.status, response?.data, axios.isCancel(error))
}
