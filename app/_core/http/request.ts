import type { AxiosInstance, AxiosResponse, InternalAxiosRequestConfig } from 'axios'
import type { Expectation } from './expectations'

declare module 'axios' {
  /** The app's own flags travel with the request and come back with its answer. */
  interface AxiosRequestConfig {
    /** false: never an Authorization header; true: always while signed in; else by method and address. */
    hasAuthentication?: boolean
    /** A 401 means a lost session, whatever the session itself requires. */
    isLoginRequired?: boolean
    /** Tries a failed request again: three times, or as often as the number says (1 to 10). */
    hasRetry?: boolean | number
    /** Statuses that are expected and not reported. */
    skipErrors?: number[]
    /** Keeps the request out of the register of busy requests. */
    ignoreHttpQueue?: boolean
    isModelFactory?: boolean
    /** The keys of the request's address, which its records carry as well. */
    pathParams?: Record<string, unknown>
    /** What the answer must hold, if anybody reads it; anything else fails. */
    expects?: Expectation<unknown>
  }
}

export type Request = InternalAxiosRequestConfig
export type Answer = AxiosResponse

/** One step of the chain that every request passes; what it does not name passes unchanged. */
export interface HttpStep {
  request?(request: Request): Request | Promise<Request>
  answer?(answer: Answer): Answer
  /** Looks at a failure, or takes its place with a later answer. */
  failure?(failure: HttpFailure, client: AxiosInstance): void | Promise<Answer>
}

/** What every failed request rejects with. Without an answer there is no status. */
export class HttpFailure extends Error {
  override name = 'HttpFailure'

  constructor(
    message: string,
    readonly request: Request,
    readonly status?: number,
    readonly data?: unknown,
    readonly isCancelled = false,
  ) {
    super(message)
  }
}

/** A success whose body is not what was asked for. To callers it is a fault of the service. */
export class NonsenseFailure extends HttpFailure {
  constructor(kind: string, request: Request) {
    super(`Unexpected answer: ${kind}`, request, 500)
  }
}
