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
   * The query parameters. Null and undefined are left out. A list becomes several parameters of the same
   * name, as in "data=BIOGRAPHY&data=CONTACTS".
   */
  params?: object
  /** The request body. Objects and arrays are sent as JSON, and anything else unchanged. */
  data?: unknown
  /** The request headers. Set a default header to null to leave it out. */
  headers?: Headers | Record<string, string | null | undefined>
  /**
   * How to read the response body: as a file ("blob"), or as a string even if it contains JSON ("text"). By
   * default, JSON is parsed.
   */
  responseType?: 'blob' | 'text'
  /**
   * The time in milliseconds after which the request is aborted if there is no response. The default is
   * `patience`.
   */
  timeout?: number
  signal?: AbortSignal
  onUploadProgress?(progress: Progress): void
  onDownloadProgress?(progress: Progress): void
  /** Whether the browser completes the request even if the page is closed in the meantime. */
  keepalive?: boolean

  /**
   * Whether to send the user's token in the Authorization header. By default, this depends on the method and
   * the URL. Visitors never have a token.
   */
  hasAuthentication?: boolean
  /**
   * If true, the token is refreshed when the service responds with a 401. Otherwise this only happens if the
   * whole app requires a sign-in.
   */
  isLoginRequired?: boolean
  /**
   * How often a failed request is sent again: true means three times, and a number from 1 to 10 that many
   * times. By default, only GET requests are retried, and only once. Set this to false for a GET request that
   * creates something.
   */
  hasRetry?: boolean | number
  /** The error statuses that the caller expects, so that no error report is sent for them. */
  skipErrors?: number[]
  /** If true, the app doesn't count as busy during this request, so no button is blocked. See `HttpQueue`. */
  ignoreHttpQueue?: boolean
  isModelFactory?: boolean
  /** The path parameters of the URL, such as `hubsSlug`. They are copied into each record of the response. */
  pathParams?: Record<string, unknown>
  /**
   * The data that the response body must contain. If it doesn't, the request fails. This also determines the
   * type of the response.
   */
  expects?: Expectation<unknown>
}

/** A request that is ready to be sent: it has a method, a URL and all headers. */
export interface Request extends RequestOptions {
  method: string
  url: string
  headers: Headers
}

export interface Answer<T = unknown> {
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
  answer?(answer: Answer): Answer
  /**
   * Called if the request has failed. A step can send the request again and return the new response. The
   * caller then gets that response instead of the failure.
   */
  failure?(failure: HttpFailure, client: CheckedClient): void | Promise<Answer>
}

/** The error that callers get if a request fails. `status` is undefined if there was no response. */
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

/** The error that callers get if a request was aborted because it took too long. */
export class SilenceFailure extends HttpFailure {}

/**
 * The error that callers get if a response was successful but didn't contain the expected data. It has the
 * status 500, as if the service had failed.
 */
export class NonsenseFailure extends HttpFailure {
  constructor(kind: string, request: Request) {
    super(`Unexpected answer: ${kind}`, request, 500)
  }
}
