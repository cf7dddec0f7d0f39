import { http } from '../../http/client'
import type { TenantHeaders } from '../../http/tenant-headers'
import { pickFields } from '../../kernel/fields'
import { fillTemplate, pathKeys } from '../address-template'
import { requestBody } from '../request-body'

export interface RestService {
  address: string
  /** Sent as they stand at the moment of the request. */
  headers?: Readonly<TenantHeaders>
}

/** The address of a model; parameters, a record or a list fill it in. */
export function createRequests(service: RestService, template: string, hasAuthentication = true) {
  const keys = pathKeys(template)
  const ownKey = keys.at(-1)!

  return {
    /** The keys of all records above, which a list shares. */
    parentKeys: keys.slice(0, -1),
    ownKey,
    /** The field behind the own key: "hubsNewsId" is the record's `id`. */
    ownField: /[A-Z][a-z]*$/.exec(ownKey)![0].toLowerCase(),

    async send(method: string, values: object, data?: object): Promise<unknown> {
      const answer = await http.request({
        method,
        url: service.address + fillTemplate(template, values),
        data: data && requestBody(data, keys),
        headers: { ...service.headers },
        hasAuthentication,
        skipErrors: [401, 404],
        isModelFactory: true,
        pathParams: pickFields(values, (name, value) => keys.includes(name) && !!value),
      })
      return answer.data
    },
  }
}

export type Requests = ReturnType<typeof createRequests>
