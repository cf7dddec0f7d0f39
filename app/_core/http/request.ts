import type { CheckedClient } from './checked-client'
import type { Expectation } from './expectations'

/** The progress of an upload or download: the bytes transferred so far, and their total. */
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
  /** The body of the request. Records and lists are sent as JSON, anything else unchanged. */
  data?: unknown
  /** The headers of the request. Set a default header to null to leave it out. */
  headers?: Headers | Record<string, string | null | undefined>
  /**
   * The form in which the response body is returned: as a file ("blob"), or as text even if it is valid JSON.
   * By default, JSON is parsed.
   */
  responseType?: 'blob' | 'text'
  /**
   * The time (ms) after which the request is aborted if there is no response. The default is
   * `defaultTimeout`, or `fileTimeout` for a file.
   */
  timeout?: number
  signal?: AbortSignal
  onUploadProgress?(progress: Progress): void
  onDownloadProgress?(progress: Progress): void
  /** Whether the browser completes the request even if the page is closed meanwhile. */
  keepalive?: boolean

  /**
   * Whether to send the Authorization header if the user is signed in. By default, this depends on the method
   * and the URL.
   */
  hasAuthentication?: boolean
  /**
   * Whether a response with the status 401 leads to a refresh of the token, even if the session doesn't
   * require a sign-in.
   */
  isLoginRequired?: boolean
  /**
   * Retries a failed request three times, or as often as the number says (1 to 10). By default, a GET request
   * is retried once after a server error or a lost connection. Set this to false for a GET request that
   * creates something.
   */
  hasRetry?: boolean | number
  /** The error statuses that the caller expects, so that no error report is sent for them. */
  skipErrors?: number[]
  /** Whether to leave the request out of `HttpQueue`, so that the app doesn't count as busy while it runs. */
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

/** The error of a request that was aborted because no response came in time. */
export class TimeoutFailure extends HttpFailure {}

/**
 * The error of a request whose response was successful but had an unexpected body. Its status is 500, so that
 * callers treat it like an error of the service.
 */
export class InvalidResponseFailure extends HttpFailure {
  constructor(kind: string, request: Request) {
    super(`Unexpected answer: ${kind}`, request, 500)
  }
}
