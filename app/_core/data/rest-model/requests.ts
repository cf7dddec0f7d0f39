import { http } from '../../http/client'
import {
  aList,
  aRecord,
  type Expectation,
  type Identity,
  whatIsTold,
} from '../../http/expectations'
import type { TenantHeaders } from '../../http/tenant-headers'
import { pickFields } from '../../kernel/fields'
import { fillTemplate, pathKeys } from '../address-template'
import { requestBody } from '../request-body'
import { type Actions, type ActionSettings, mergeSettings } from './action-settings'

export interface RestService {
  apiRoot: string
  /** Read at the time of each request, because their values change. */
  headers?: Readonly<TenantHeaders>
}

export interface RequestOptions<T> {
  /** How to recognise a valid record. By default, it must have the field that `ownField` names. */
  identity?: Identity<T>
  actions?: Actions
  /** May change the records of every response in place, before `map` converts them. */
  afterRequest?(records: T[]): void
}

export interface Call {
  method: string
  /** The values for the URL template. */
  values: object
  body?: object
  /** Override the `base` settings of the model. */
  settings?: ActionSettings
  /** Replaces the URL template of the model. */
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

  /** Returns the options of a request. */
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
    const { data } = await http.request({ ...baseBeforeRequest(call), expects })
    afterRequest?.([data].flat() as T[])
    return data
  }

  return {
    /** The path parameters without `ownKey`. All records of a list share their values. */
    parentKeys: keys.slice(0, -1),
    ownKey,
    /** The field of a record that `ownKey` stands for: for "hubsNewsId", this is `id`. */
    ownField,
    actions,

    /** Sends a request and ignores the body of the response. */
    send: async (call: Call) => void (await http.request(baseBeforeRequest(call))),
    askRecord: (call: Call) => ask(call, aRecord(identity)),
    askList: (call: Call) => ask(call, aList(identity)),
    write: (call: Call) => ask(call, whatIsTold(identity)),
  }
}

export type Requests<T extends object> = ReturnType<typeof createRequests<T>>
