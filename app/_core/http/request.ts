import type { CheckedClient } from './checked-client'
import type { Expectation } from './expectations'

/** The progress of a file transfer, in bytes. */
interface Progress {
  loaded: number
  total: number
}

/** The options with which a request is sent. They are also part of the response, as `request`. */
export interface RequestOptions {
  method?: string
  url?: string
  /**
   * The query parameters. Null and undefined are left out, and a list repeats its name:
   * data=BIOGRAPHY&data=CONTACTS.
   */
  params?: object
  /** The body. Records and lists are sent as JSON, anything else unchanged. */
  data?: unknown
  /** A header that is null is not sent, even if it is a default header. */
  headers?: Headers | Record<string, string | null | undefined>
  /** Returns the body as a file, or as text even if it is valid JSON. */
  responseType?: 'blob' | 'text'
  /** The timeout in milliseconds. The default is `defaultTimeout`. */
  timeout?: number
  signal?: AbortSignal
  onUploadProgress?(progress: Progress): void
  onDownloadProgress?(progress: Progress): void
  /** Sends the request even if the page is closing. */
  keepalive?: boolean

  /**
   * Whether to send the Authorization header if the user is signed in. By default, this depends on the method
   * and the URL.
   */
  hasAuthentication?: boolean
  /** Refreshes the token after a 401, even if the session doesn't require a sign-in. */
  isLoginRequired?: boolean
  /**
   * Retries a failed request three times, or as often as the number says (1 to 10). By default, GET requests
   * are retried once. Set this to false for a GET request that creates something.
   */
  hasRetry?: boolean | number
  /** The error statuses that the caller expects, so that no error report is sent for them. */
  skipErrors?: number[]
  /** Does not count the request as busy: see `HttpQueue`. */
  ignoreHttpQueue?: boolean
  isModelFactory?: boolean
  /** The path parameters of the URL, which are also added to each record of the response. */
  pathParams?: Record<string, unknown>
  /** Checks the response body and types it. The request fails if the body isn't as expected. */
  expects?: Expectation<unknown>
}

/** A request that is ready to be sent, with the default headers. */
export interface Request extends RequestOptions {
  method: string
  url: string
  headers: Headers
}

export interface HttpResponse<T = unknown> {
  status: number
  headers: Headers
  data: T
  request: Request
}

/**
 * A step that processes every request before it is sent (`request`), and afterwards its response (`answer`)
 * or its failure (`failure`). A step needs only some of these functions.
 */
export interface HttpStep {
  request?(request: Request): Request | Promise<Request>
  answer?(answer: HttpResponse): HttpResponse
  /** Handles a failure. If it returns the response of a retry, that replaces the failure. */
  failure?(failure: HttpFailure, client: CheckedClient): void | Promise<HttpResponse>
}

/** The error with which every failed request rejects. `status` is undefined if there was no response. */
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

/** The request timed out. */
export class TimeoutFailure extends HttpFailure {}

/** A successful response with an unexpected body. Callers see it as an error 500 of the service. */
export class InvalidResponseFailure extends HttpFailure {
  constructor(kind: string, request: Request) {
    super(`Unexpected answer: ${kind}`, request, 500)
  }
}
