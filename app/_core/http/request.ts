import type { CheckedClient } from './checked-client'
import type { Expectation } from './expectations'

/** In bytes. */
interface Progress {
  loaded: number
  total: number
}

/** What is asked. The app's own flags travel with the request and come back with its answer. */
export interface RequestOptions {
  method?: string
  url?: string
  /** The query. What is missing is left out, and a list repeats its name: data=BIOGRAPHY&data=CONTACTS. */
  params?: object
  /** The body: a record goes as JSON, all else as it is. */
  data?: unknown
  /** One that is null is not sent, also where every request has it. */
  headers?: Headers | Record<string, string | null | undefined>
  /** A file, or a text that may look like JSON. */
  responseType?: 'blob' | 'text'
  /** In milliseconds, until an answer that does not come is given up; else as long as all others. */
  timeout?: number
  signal?: AbortSignal
  onUploadProgress?(progress: Progress): void
  onDownloadProgress?(progress: Progress): void
  /** It is sent even while the page closes. */
  keepalive?: boolean

  /** false: never an Authorization header; true: always while signed in; else by method and address. */
  hasAuthentication?: boolean
  /** A 401 means a lost session, whatever the session itself requires. */
  isLoginRequired?: boolean
  /**
   * Tries a failed request again: three times, or as often as the number says (1 to 10). What is read is
   * asked for once more also unasked; false is for a read that makes something.
   */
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

/** On its way to a service. */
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

/** One step of the chain that every request passes; what it does not name passes unchanged. */
export interface HttpStep {
  request?(request: Request): Request | Promise<Request>
  answer?(answer: Answer): Answer
  /** Looks at a failure, or takes its place with a later answer. */
  failure?(failure: HttpFailure, client: CheckedClient): void | Promise<Answer>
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

/** Nobody has answered in time. */
export class SilenceFailure extends HttpFailure {}

/** A success whose body is not what was asked for. To callers it is a fault of the service. */
export class NonsenseFailure extends HttpFailure {
  constructor(kind: string, request: Request) {
    super(`Unexpected answer: ${kind}`, request, 500)
  }
}
