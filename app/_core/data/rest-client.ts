import { joinAddress } from '../http/address'
import { http } from '../http/client'
import { aList, aRecord, type Expectation, type Identity, within } from '../http/expectations'
import type { HttpResponse, RequestOptions } from '../http/request'
import { addressOf } from '../http/transport'

type Id = string | number | undefined
type Query = Record<string, unknown>
type Result<T, IsFullResponse> = Promise<IsFullResponse extends true ? HttpResponse<T> : T>

export interface RestClientOptions {
  address: string
  /**
   * The field of a record that contains its id, as used in URLs. The default is "token". Records without this
   * field are treated as invalid.
   */
  idField?: string
  headers?: Record<string, string>
  /** Returns the status, headers and body of each response, instead of only the body. */
  returnsFullResponse?: boolean
  /**
   * For lists that the service wraps in an object: the name of the field with the list, by the path of the
   * request.
   */
  listFields?: Record<string, string>
}

/**
 * Sends a request that changes data, such as a POST. The type of its response is only known if the call
 * passes `expects`.
 */
interface Write<IsFullResponse> {
  (body: unknown): Result<unknown, IsFullResponse>
  <T>(body: unknown, expects: Expectation<T>): Result<T, IsFullResponse>
}

/**
 * A URL of a small service, with the requests that can be sent to it:
 *
 *     OrvaneChain().one('executions', token).all('logs').post(log)
 */
export interface RestEndpoint<IsFullResponse = false> {
  /** Returns the URL of a single record below this URL. */
  one(segment: string, id?: Id): RestEndpoint<IsFullResponse>
  /** Returns the URL of a list below this URL. */
  all(segment: string): RestEndpoint<IsFullResponse>
  /** Returns the URL of a single record that was loaded from the URL of a list. */
  of(record: object): RestEndpoint<IsFullResponse>
  /**
   * Changes how responses from this URL are checked. Needed if the records don't contain the usual id field.
   */
  identifiedBy(identity: Identity): RestEndpoint<IsFullResponse>
  get<T>(query?: Query, headers?: Record<string, string>): Result<T, IsFullResponse>
  /** Loads a list of records. Pass `expects` only if the response has an unusual format. */
  getList<T>(query?: Query, expects?: Expectation<T[]>): Result<T[], IsFullResponse>
  post: Write<IsFullResponse>
  put: Write<IsFullResponse>
  patch: Write<IsFullResponse>
  remove(): Result<unknown, IsFullResponse>
}

/** Wraps each request of a client. `ask` sends the request, and `address` is its full URL. */
export type RequestHook = (
  request: { operation: string; address: string },
  ask: () => Promise<HttpResponse>,
) => Promise<HttpResponse>

export function createRestClient<const O extends RestClientOptions>(options: O) {
  type IsFullResponse = O['returnsFullResponse'] extends true ? true : false
  const { address, idField = 'token', headers, returnsFullResponse, listFields } = options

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
    return returnsFullResponse ? answer : answer.data
  }

  const endpoint = (path: string, identity: Identity = idField): RestEndpoint<IsFullResponse> => {
    const below = (segment: string, id?: Id) =>
      endpoint(joinAddress(path, segment, encodeURIComponent(id ?? '')))
    const write = (method: string) => (data: unknown, expects?: Expectation<unknown>) =>
      send(path, { method, data, expects })
    const listField = listFields?.[path]
    const list = listField ? within(listField, aList(identity)) : aList(identity)
    return {
      one: below,
      all: below,
      of: (record) => below('', (record as Record<string, Id>)[idField]),
      identifiedBy: (other) => endpoint(path, other),
      get: (params, headers) =>
        send(path, { method: 'GET', params, headers, expects: aRecord(identity) }),
      getList: (params, expects: Expectation<unknown> = list) =>
        send(path, { method: 'GET', params, expects }, 'getList'),
      post: write('POST'),
      put: write('PUT'),
      patch: write('PATCH'),
      remove: () => send(path, { method: 'DELETE' }),
    } as RestEndpoint<IsFullResponse>
  }
  return { ...endpoint(''), setRequestHook: (newHook: RequestHook) => void (hook = newHook) }
}
