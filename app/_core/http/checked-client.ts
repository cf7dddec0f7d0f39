import type { Expectation } from './expectations'
import type { Answer, RequestOptions } from './request'

type Expecting<T> = RequestOptions & { expects: Expectation<T> }

/**
 * The type of the HTTP client's functions. The response body has a type only if the request says in `expects`
 * what it must contain, because the body is then checked. Otherwise its type is `unknown`.
 */
interface Send<First extends unknown[], Plain extends unknown[] = [RequestOptions?]> {
  <T>(...call: [...First, Expecting<T>]): Promise<Answer<T>>
  (...call: [...First, ...Plain]): Promise<Answer>
}

export interface CheckedClient {
  request: Send<[], [RequestOptions]>
  get: Send<[url: string]>
  post: Send<[url: string, body: unknown]>
  put: Send<[url: string, body: unknown]>
}
