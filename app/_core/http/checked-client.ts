import type { Expectation } from './expectations'
import type { HttpResponse, RequestOptions } from './request'

type Expecting<T> = RequestOptions & { expects: Expectation<T> }

/** The body of a response is typed only if the request says what it `expects`. Otherwise it is unknown. */
interface Send<First extends unknown[], Plain extends unknown[] = [RequestOptions?]> {
  <T>(...call: [...First, Expecting<T>]): Promise<HttpResponse<T>>
  (...call: [...First, ...Plain]): Promise<HttpResponse>
}

export interface CheckedClient {
  request: Send<[], [RequestOptions]>
  get: Send<[url: string]>
  post: Send<[url: string, body: unknown]>
  put: Send<[url: string, body: unknown]>
}
