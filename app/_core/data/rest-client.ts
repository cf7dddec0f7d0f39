import { joinAddress } from '../http/address'
import { http } from '../http/client'
import { aList, aRecord, type Expectation, type Identity, within } from '../http/expectations'
import type { Answer, RequestOptions } from '../http/request'
import { addressOf } from '../http/transport'

type Id = string | number | undefined
type Query = Record<string, unknown>
type Result<T, IsWhole> = Promise<IsWhole extends true ? Answer<T> : T>

export interface RestClientOptions {
  address: string
  /** The field by which the service's records are addressed, and told from nonsense. */
  idField?: string
  headers?: Record<string, string>
  /** Hands out status, headers and body instead of the body alone. */
  isWhole?: boolean
  /** By path: the field of the answer in which the list stands, where it comes wrapped. */
  listFields?: Record<string, string>
}

/** A write has an answer to read only where it says what it expects. */
interface Write<IsWhole> {
  (body: unknown): Result<unknown, IsWhole>
  <T>(body: unknown, expects: Expectation<T>): Result<T, IsWhole>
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
  /** The same place, for records that come without the field by which they are addressed. */
  identifiedBy(identity: Identity): RestPlace<IsWhole>
  get<T>(query?: Query, headers?: Record<string, string>): Result<T, IsWhole>
  /** `expects` is for a list that comes in a way of its own. */
  getList<T>(query?: Query, expects?: Expectation<T[]>): Result<T[], IsWhole>
  post: Write<IsWhole>
  put: Write<IsWhole>
  patch: Write<IsWhole>
  remove(): Result<unknown, IsWhole>
}

/** Stands around the requests of a client: `ask` sends one, `address` is all of its address. */
export type RequestHook = (
  request: { operation: string; address: string },
  ask: () => Promise<Answer>,
) => Promise<Answer>

export function createRestClient<const O extends RestClientOptions>(options: O) {
  type IsWhole = O['isWhole'] extends true ? true : false
  const { address, idField = 'token', headers, isWhole, listFields } = options

  let hook: RequestHook = (_, ask) => ask()

  async function send(
    path: string,
    config: RequestOptions,
    operation = config.method!.toLowerCase(),
  ) {
    const request = {
      ...config,
      url: path ? joinAddress(address, path) : address,
      headers: { ...headers, ...config.headers },
    }
    const answer = await hook({ operation, address: addressOf(request) }, () =>
      http.request(request),
    )
    return isWhole ? answer : answer.data
  }

  const place = (path: string, identity: Identity = idField): RestPlace<IsWhole> => {
    const below = (segment: string, id?: Id) =>
      place(joinAddress(path, segment, encodeURIComponent(id ?? '')))
    const write = (method: string) => (data: unknown, expects?: Expectation<unknown>) =>
      send(path, { method, data, expects })
    const listField = listFields?.[path]
    const list = listField ? within(listField, aList(identity)) : aList(identity)
    return {
      one: below,
      all: below,
      of: (record) => below('', (record as Record<string, Id>)[idField]),
      identifiedBy: (other) => place(path, other),
      get: (params, headers) =>
        send(path, { method: 'GET', params, headers, expects: aRecord(identity) }),
      getList: (params, expects: Expectation<unknown> = list) =>
        send(path, { method: 'GET', params, expects }, 'getList'),
      post: write('POST'),
      put: write('PUT'),
      patch: write('PATCH'),
      remove: () => send(path, { method: 'DELETE' }),
    } as RestPlace<IsWhole>
  }
  return { ...place(''), setRequestHook: (around: RequestHook) => void (hook = around) }
}
