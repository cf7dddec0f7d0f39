import type { AxiosInstance, AxiosRequestConfig, AxiosResponse } from 'axios'
import type { Expectation } from './expectations'

type Expecting<T> = AxiosRequestConfig & { expects: Expectation<T> }

/** The body of an answer has a type only where the request has said what it expects. */
interface Send<First extends unknown[], Plain extends unknown[] = [AxiosRequestConfig?]> {
  <T>(...call: [...First, Expecting<T>]): Promise<AxiosResponse<T>>
  (...call: [...First, ...Plain]): Promise<AxiosResponse<unknown>>
}

export interface CheckedClient extends Pick<AxiosInstance, 'defaults' | 'getUri'> {
  request: Send<[], [AxiosRequestConfig]>
  get: Send<[url: string]>
  post: Send<[url: string, body: unknown]>
  put: Send<[url: string, body: unknown]>
}
