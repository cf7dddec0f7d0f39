import type { AxiosRequestConfig, AxiosResponse } from 'axios'
import { joinAddress } from '../http/address'
import { http } from '../http/client'

type Id = string | number | undefined
type Query = Record<string, unknown>
type Result<T, IsWhole> = Promise<IsWhole extends true ? AxiosResponse<T> : T>

export interface RestClientOptions {
  address: string
  /** The field by which the service's records are addressed. */
  idField?: string
  headers?: Record<string, string>
  /** Hands out status, headers and body instead of the body alone. */
  isWhole?: boolean
  /** Takes the list out of an answer that wraps it. */
  readList?(body: unknown, path: string): unknown
}

/**
 * An address of a small service and what can be done there:
 *
 *     OrvaneChain().one('executions', token).all('logs').post(log)
 */
export interface RestPlace<IsWhole = false> {
  /** The record of an id below this address. */
  one(segment: string, id?: Id): RestPlace<IsWhole>
  /** The list below this address. */
  all(segment: string): RestPlace<IsWhole>
  /** The place of a record that was read from this list. */
  of(record: object): RestPlace<IsWhole>
  get<T>(query?: Query, headers?: Record<string, string>): Result<T, IsWhole>
  getList<T>(query?: Query): Result<T[], IsWhole>
  post<T>(body: unknown): Result<T, IsWhole>
  put<T>(body: unknown): Result<T, IsWhole>
  patch<T>(body: unknown): Result<T, IsWhole>
  remove(): Result<unknown, IsWhole>
}

export function createRestClient<const O extends RestClientOptions>(options: O) {
  type IsWhole = O['isWhole'] extends true ? true : false
  const { address, idField = 'token', headers, isWhole, readList } = options

  async function send(path: string, config: AxiosRequestConfig, isList = false) {
    const answer = await http.request({
      ...config,
      url: path ? joinAddress(address, path) : address,
      headers: { ...headers, ...config.headers },
    })
    if (isList) {
      answer.data = readList ? readList(answer.data, path) : answer.data
      if (!Array.isArray(answer.data)) throw new Error(`No list came from ${path}`)
    }
    return isWhole ? answer : answer.data
  }

  const place = (path: string): RestPlace<IsWhole> => {
    const below = (segment: string, id?: Id) =>
      place(joinAddress(path, segment, encodeURIComponent(id ?? '')))
    return {
      one: below,
      all: below,
      of: (record) => below('', (record as Record<string, Id>)[idField]),
      get: (params, headers) => send(path, { method: 'GET', params, headers }),
      getList: (params) => send(path, { method: 'GET', params }, true),
      post: (data) => send(path, { method: 'POST', data }),
      put: (data) => send(path, { method: 'PUT', data }),
      patch: (data) => send(path, { method: 'PATCH', data }),
      remove: () => send(path, { method: 'DELETE' }),
    } as RestPlace<IsWhole>
  }
  return place('')
}
