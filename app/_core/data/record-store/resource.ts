import { reactive } from 'vue'
import { ENVIRONMENT } from '../../config/environment'
import { joinAddress } from '../../http/address'
import { http } from '../../http/client'
import type { Answer } from '../../http/request'
import { tenantHeaders } from '../../http/tenant-headers'
import type { Fields } from '../../kernel/is-record'
import { fillTemplate, type NamesOf, pathKeys, type Values } from '../address-template'
import { createFinishedReads, type ReadOptions } from './finished-reads'
import { parseAnswer } from './parse-answer'
import { requestBody } from '../request-body'

type Id = string | number

interface CallOptions<Params> extends ReadOptions {
  /** The ids of the records above; all others go into the query. */
  params?: Params
  /** Takes the place of the resource's own address part, for this call only. */
  endpoint?: string
}

/** Where the service answers with a list instead of one record, the caller says so: `find<Reply[]>`. */
export interface Resource<T, Params> {
  findAll(params?: Params, options?: ReadOptions): Promise<T[]>
  find<Found = T>(id: Id, options?: CallOptions<Params>): Promise<Found>
  create<Created = T>(payload: object, options?: CallOptions<Params>): Promise<Created>
  update<Updated = T>(id: Id, payload: object, options?: CallOptions<Params>): Promise<Updated>
  destroy(id: Id, options?: CallOptions<Params>): Promise<unknown>
  /** Forgets what was read: the next read asks the service. */
  ejectAll(): void
}

interface ResourceOptions {
  /** The field by which its records are told apart. */
  idAttribute?: string
  /** The field that holds the record's own id as well, for the resources below it. */
  childrenKey?: string
  /** Statuses that are expected and not reported. */
  skipErrors?: number[]
  /** Reads the answer in a way of its own; `parse` is the usual one. */
  deserialize?(answer: Answer, parse: () => Fields | Fields[]): object
}

const resources: { ejectAll(): void }[] = []

/** For another tenant, language or person nothing counts that was read before. */
export const clearRecordStore = () => resources.forEach((one) => one.ejectAll())

/**
 * A resource of the older hub service, at its address below the ids of the records above it. What was
 * read is kept: whoever asks for the same gets the same records.
 */
export const resource = <const Address extends string>(address: Address) => ({
  of<T>(options: ResourceOptions = {}) {
    const created = createResource(address, options)
    resources.push(created)
    // The service is taken at its word: its records are what the declaration says.
    return created as Resource<T, Values<NamesOf<Address>> & Fields>
  },
})

function createResource(address: string, options: ResourceOptions) {
  const { idAttribute = 'id', childrenKey, skipErrors = [401, 404] } = options
  const { deserialize = (_, parse) => parse() } = options
  const keys = pathKeys(address)
  const parentKey = keys.at(-1)
  const above = address.slice(0, address.lastIndexOf('}') + 1)
  const reads = createFinishedReads()

  interface Call extends CallOptions<Fields> {
    id?: Id
  }

  function locate({ id = '', params = {}, endpoint = address.slice(above.length) }: Call) {
    const query = Object.entries(params).filter(([name]) => !keys.includes(name))
    const place = joinAddress(fillTemplate(above, params), endpoint, encodeURIComponent(id))
    return { url: joinAddress(ENVIRONMENT.api.cavoraV1, place), params: Object.fromEntries(query) }
  }

  async function send(method: string, call: Call, payload?: object) {
    const answer = await http.request({
      ...locate(call),
      method,
      data: payload && requestBody(payload),
      headers: { ...tenantHeaders },
      skipErrors,
    })
    return deserialize(answer, () => {
      const { records, isList } = parseAnswer(answer, idAttribute)
      for (const record of records) addKeys(record, call.params)
      const isWhole = method === 'GET' && call.id === undefined
      return isList || isWhole ? records : records[0]!
    })
  }

  function addKeys(record: Fields, params: Fields = {}) {
    if (parentKey && params[parentKey])
      record[parentKey] = Number(params[parentKey]) || params[parentKey]
    if (childrenKey) record[childrenKey] = record[idAttribute]
  }

  async function read(call: Call) {
    const found = await reads.read(http.getUri(locate(call)), call, () => send('GET', call))
    // Whoever asks may change the list, but not the one of the others.
    return reactive(Array.isArray(found) ? [...found] : found)
  }

  async function write(method: string, call: Call, payload?: object) {
    const found = await send(method, call, payload)
    reads.forget()
    return reactive(found)
  }

  return {
    findAll: (params?: Fields, options?: ReadOptions) => read({ ...options, params }),
    find: (id: Id, options?: Call) => read({ ...options, id }),
    create: (payload: object, options: Call = {}) => write('POST', options, payload),
    update: (id: Id, payload: object, options?: Call) => write('PUT', { ...options, id }, payload),
    destroy: (id: Id, options?: Call) => write('DELETE', { ...options, id }),
    ejectAll: reads.forget,
  }
}
