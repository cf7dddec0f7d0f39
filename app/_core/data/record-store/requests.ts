import { ENVIRONMENT } from '../../config/environment'
import { joinAddress } from '../../http/address'
import { http } from '../../http/client'
import { aRecord, type Identity, optionalList } from '../../http/expectations'
import { tenantHeaders } from '../../http/tenant-headers'
import { addressOf } from '../../http/transport'
import { type Fields, pickFields } from '../../kernel/fields'
import { fillTemplate, pathKeys } from '../address-template'
import { requestBody } from '../request-body'
import { aPage, toRecord, withPaging } from './parse-response'
import type { CallOptions, Id, ResourceConfig } from './types'

export interface Call extends CallOptions<Fields> {
  /** The id of the requested record. Undefined if the whole list is requested. */
  id?: Id
  payload?: object
}

/** Creates the requests of a resource. Its URL contains the ids of its parent records. */
export function createRequests<T extends object>(address: string, options: ResourceConfig<T>) {
  const { idAttribute = 'id', childrenKey, skipErrors = [401, 404] } = options
  const { identity = idAttribute as Identity<T>, listField, deserialize } = options
  const keys = pathKeys(address)
  const parentKey = keys.at(-1)
  const parentPath = address.slice(0, address.lastIndexOf('}') + 1)

  function locate({ id, params = {}, endpoint = address.slice(parentPath.length) }: Call) {
    const place = joinAddress(
      fillTemplate(parentPath, params),
      endpoint,
      fillTemplate('{id}', { id }),
    )
    return {
      url: joinAddress(ENVIRONMENT.api.cavoraV1, place),
      params: pickFields(params, (name) => !keys.includes(name)),
    }
  }

  const httpConfig = (method: string, call: Call) => ({
    ...locate(call),
    method,
    data: call.payload && requestBody(call.payload),
    headers: { ...tenantHeaders },
    skipErrors,
  })

  /**
   * Adds the ids that later requests need to a record from a response: its own id and that of its parent,
   * each under the name that URLs use, such as `courseId`.
   */
  function dataParser(item: unknown, { params = {} }: Call) {
    const record = toRecord(item, idAttribute)
    const parentId = parentKey && params[parentKey]
    if (parentId) record[parentKey] = Number(parentId) || parentId
    if (childrenKey) record[childrenKey] = record[idAttribute]
    return record as T
  }

  return {
    addressOf: (call: Call) => addressOf(locate(call)),
    async write(method: string, call: Call): Promise<T | undefined> {
      const expects = optionalList(identity)
      const { data } = await http.request({ ...httpConfig(method, call), expects })
      return data[0] && dataParser(data[0], call)
    },

    async askRecord(call: Call): Promise<T> {
      const { data } = await http.request({
        ...httpConfig('GET', call),
        expects: aRecord(identity),
      })
      return dataParser(data, call)
    },

    async askList(call: Call): Promise<T[]> {
      const expects = aPage(identity, listField)
      const answer = await http.request({ ...httpConfig('GET', call), expects })
      const records = withPaging(answer.data, answer.headers).map((item) => dataParser(item, call))
      return deserialize ? deserialize(records, answer) : records
    },
  }
}
