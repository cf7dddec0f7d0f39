import { ENVIRONMENT } from '../../config/environment'
import { joinAddress } from '../../http/address'
import { http } from '../../http/client'
import { tenantHeaders } from '../../http/tenant-headers'
import { type Fields, pickFields } from '../../kernel/fields'
import { fillTemplate, pathKeys } from '../address-template'
import { requestBody } from '../request-body'
import { parseAnswer } from './parse-answer'
import type { CallOptions, Id, ResourceOptions } from './types'

export interface Call extends CallOptions<Fields> {
  /** Absent for the whole list. */
  id?: Id
}

/** The requests of one resource, at its address below the records above it. */
export function createRequests<T extends object>(address: string, options: ResourceOptions<T>) {
  const { idAttribute = 'id', childrenKey, skipErrors = [401, 404], deserialize } = options
  const keys = pathKeys(address)
  const parentKey = keys.at(-1)
  const above = address.slice(0, address.lastIndexOf('}') + 1)

  function locate({ id, params = {}, endpoint = address.slice(above.length) }: Call) {
    const place = joinAddress(fillTemplate(above, params), endpoint, fillTemplate('{id}', { id }))
    return {
      url: joinAddress(ENVIRONMENT.api.cavoraV1, place),
      params: pickFields(params, (name) => !keys.includes(name)),
    }
  }

  function addKeys(record: Fields, params: Fields = {}) {
    const parentId = parentKey && params[parentKey]
    if (parentId) record[parentKey] = Number(parentId) || parentId
    if (childrenKey) record[childrenKey] = record[idAttribute]
  }

  async function send(method: string, call: Call, payload?: object): Promise<T | T[]> {
    const answer = await http.request({
      ...locate(call),
      method,
      data: payload && requestBody(payload),
      headers: { ...tenantHeaders },
      skipErrors,
    })
    const parse = () => {
      const { records, isList } = parseAnswer(answer, idAttribute)
      for (const record of records) addKeys(record, call.params)
      const isWhole = method === 'GET' && call.id === undefined
      // The service is taken at its word: its records are what the declaration says.
      return (isList || isWhole ? records : records[0]) as T | T[]
    }
    return deserialize ? deserialize(answer, parse) : parse()
  }

  return { addressOf: (call: Call) => http.getUri(locate(call)), send }
}
