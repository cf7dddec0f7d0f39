import type { Expectation } from './expectations'
import type { Answer, RequestOptions } from './request'

type Expecting<T> = RequestOptions & { expects: Expectation<T> }

/** The body of an answer has a type only where the request has said what it expects. */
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
