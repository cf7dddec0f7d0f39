import { http } from '../../http/client'
import {
  aList,
  aRecord,
  type Expectation,
  type Identity,
  optionalList,
} from '../../http/expectations'
import { InvalidResponseFailure } from '../../http/request'
import type { TenantHeaders } from '../../http/tenant-headers'
import { withoutCredentials } from '../../kernel/credentials'
import { pickFields } from '../../kernel/fields'
import { fillTemplate, pathKeys } from '../address-template'
import { requestBody } from '../request-body'
import { type Actions, type ActionSettings, mergeSettings } from './action-settings'

export interface RestService {
  apiRoot: string
  /**
   * The headers that every request to the service contains. Pass the shared object itself, because its values
   * change while the app runs.
   */
  headers?: Readonly<TenantHeaders>
}

export interface RequestOptions<T> {
  /**
   * The fields that a valid record must have, or a function that checks it. By default, a record must have
   * the field that stands for its own key, such as `id`.
   */
  identity?: Identity<T>
  actions?: Actions
  /**
   * Called with the records of each response before `map` converts their fields. It can change the records.
   */
  afterRequest?(records: T[]): void
}

export interface Call {
  method: string
  /** The values for the URL template. */
  values: object
  body?: object
  /** The settings for this type of request. They override the general settings of the model. */
  settings?: ActionSettings
  /** The URL template of this request, if it is not that of the model. */
  url?: string
}

/**
 * Creates the requests of a model. The values for its URL template come from parameters, a record or a list.
 */
export function createRequests<T extends object>(
  service: RestService,
  uriTemplate: string,
  options: RequestOptions<T>,
) {
  const keys = pathKeys(uriTemplate)
  const ownKey = keys.at(-1)
  if (!ownKey) throw new Error('ModuleFactoryWrapper: Missing array with API params.')
  const ownField = /[A-Z][a-z]*$/.exec(ownKey)![0].toLowerCase()
  const { identity = ownField as Identity<T>, actions = {}, afterRequest } = options

  /** Returns the options with which the HTTP client sends a request of the model. */
  const baseBeforeRequest = ({ method, values, body, settings, url = uriTemplate }: Call) => ({
    method,
    url: service.apiRoot + fillTemplate(url, values),
    data: body && requestBody(body, keys),
    ...mergeSettings({ headers: { ...service.headers } }, actions.base, settings),
    skipErrors: [401, 404],
    isModelFactory: true,
    pathParams: pickFields(values, (name, value) => keys.includes(name) && !!value),
  })

  async function ask<Found extends T | T[]>(call: Call, expects: Expectation<Found>) {
    const answer = http.request({ ...baseBeforeRequest(call), expects })
    if (import.meta.env.DEV) answer.catch(explainInvalidResponse)
    const { data } = await answer
    afterRequest?.([data].flat() as T[])
    return data
  }

  /**
   * Says in the console why a response was rejected. The browser's network tab shows it as a success, because
   * its status is 200.
   */
  function explainInvalidResponse(failure: unknown) {
    if (!(failure instanceof InvalidResponseFailure)) return
    const url = withoutCredentials(failure.request.url)
    console.error(`${failure.message} from ${url}. Each record must have:`, identity)
  }

  return {
    /**
     * The names of the path parameters that identify the parents of a record, such as "hubsSlug" for the news
     * of a hub. All records of a list have the same values for them.
     */
    parentKeys: keys.slice(0, -1),
    ownKey,
    /**
     * The name of the record's field that contains the value of its own path parameter: "id" for
     * "hubsNewsId", and "slug" for "hubsTagsSlug".
     */
    ownField,
    actions,

    /** Sends a request and ignores the body of the response. */
    send: async (call: Call) => void (await http.request(baseBeforeRequest(call))),
    askRecord: (call: Call) => ask(call, aRecord(identity)),
    askList: (call: Call) => ask(call, aList(identity)),
    write: (call: Call) => ask(call, optionalList(identity)),
  }
}

export type Requests<T extends object> = ReturnType<typeof createRequests<T>>
