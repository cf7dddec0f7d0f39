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
  /** Sent as they stand at the moment of the request. */
  headers?: Readonly<TenantHeaders>
}

export interface RequestOptions<T> {
  /** What makes an answer one of its records, where that is not the field behind its own key. */
  identity?: Identity<T>
  actions?: Actions
  /** May change the records of every answer in place, before `map` reads them. */
  afterRequest?(records: T[]): void
}

export interface Call {
  method: string
  /** Fill in the address. */
  values: object
  body?: object
  /** Laid over those of `base`. */
  settings?: ActionSettings
  /** In place of the model's own address. */
  url?: string
}

/** The address of a model; parameters, a record or a list fill it in. */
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

  /** What every request of the model carries. */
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
    /** The keys of all records above, which a list shares. */
    parentKeys: keys.slice(0, -1),
    ownKey,
    /** The field behind the own key: "hubsNewsId" is the record's `id`. */
    ownField,
    actions,

    /** For what has no answer to read. */
    send: async (call: Call) => void (await http.request(baseBeforeRequest(call))),
    askRecord: (call: Call) => ask(call, aRecord(identity)),
    askList: (call: Call) => ask(call, aList(identity)),
    write: (call: Call) => ask(call, whatIsTold(identity)),
  }
}

export type Requests<T extends object> = ReturnType<typeof createRequests<T>>
